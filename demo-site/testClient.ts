import Pusher from "pusher-js";
import { apiKey } from "./backOffice.ts";
import { realtimeKey } from "./notifications.ts";
import { settingTable } from "./settings.ts";

type ApiResponse = { status: number; body: unknown };

/** Sends requests with cookies and CSRF token like the client, for tests without a browser. */
export class TestClient {
  token = "";
  #origin: string;
  #cookies = new Map<string, string>();

  constructor(origin: string) {
    this.#origin = origin;
  }

  get(path: string) {
    return this.#send(path, {});
  }

  postJson(path: string, fields?: object) {
    const body = fields && JSON.stringify(fields);
    return this.#send(path, { method: "POST", body, headers: { "Content-Type": "application/json" } });
  }

  postForm(path: string, fields: Record<string, string | Blob>) {
    const body = new FormData();
    for (const [name, value] of Object.entries(fields)) body.set(name, value);
    return this.#send(path, { method: "POST", body });
  }

  async renewToken() {
    this.token = ((await this.get("ajaxCSRFToken")).body as { data: string }).data;
  }

  async logIn(userName: string, password = "demo1234") {
    await this.renewToken();
    const response = await this.postForm("login", { user_name: userName, password });
    await this.renewToken();
    return response;
  }

  /** Opens the connection for notifications. */
  connectNotifications() {
    return new Pusher(realtimeKey, {
      cluster: "",
      wsHost: "127.0.0.1",
      wsPort: Number(new URL(this.#origin).port),
      wsPath: "/site/realtime",
      forceTLS: false,
      enabledTransports: ["ws"],
      channelAuthorization: {
        transport: "ajax",
        endpoint: "",
        customHandler: async ({ socketId, channelName }, done) => {
          const fields = { socket_id: socketId, channel_name: channelName };
          const { status, body } = await this.postJson("pusher/auth", fields);
          if (status === 200) done(null, body as { auth: string });
          else done(new Error(String(status)), null);
        },
      },
    });
  }

  async #send(path: string, request: RequestInit): Promise<ApiResponse> {
    const headers = new Headers(request.headers);
    headers.set("d-key", settingTable.site.initial);
    headers.set("x-api-key", apiKey);
    headers.set("Cookie", [...this.#cookies].map((pair) => pair.join("=")).join("; "));
    if (request.method === "POST") headers.set("X-CSRF-TOKEN", this.token);
    const response = await fetch(`${this.#origin}/site/api/${path}`, { ...request, headers });
    for (const cookie of response.headers.getSetCookie()) {
      const [name = "", value = ""] = (cookie.split(";")[0] ?? "").split("=");
      this.#cookies.set(name, value);
    }
    const text = await response.text();
    try {
      return { status: response.status, body: JSON.parse(text) };
    } catch {
      return { status: response.status, body: text };
    }
  }
}
