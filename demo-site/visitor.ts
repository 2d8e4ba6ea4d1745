import Pusher from "pusher-js";
import { apiKey } from "./backOffice.ts";
import { realtimeKey } from "./notices.ts";
import { settingTable } from "./settings.ts";

type Reply = { status: number; body: unknown };

/** Speaks with the site as the client does, cookies and token included: for tests without a browser. */
export class SiteVisitor {
  token = "";
  #address: string;
  #cookies = new Map<string, string>();

  constructor(address: string) {
    this.#address = address;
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
    const reply = await this.postForm("login", { user_name: userName, password });
    await this.renewToken();
    return reply;
  }

  /** Opens the line on which notices come. */
  listen() {
    return new Pusher(realtimeKey, {
      cluster: "",
      wsHost: "127.0.0.1",
      wsPort: Number(new URL(this.#address).port),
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

  async #send(path: string, request: RequestInit): Promise<Reply> {
    const headers = new Headers(request.headers);
    headers.set("d-key", settingTable.site.start);
    headers.set("x-api-key", apiKey);
    headers.set("Cookie", [...this.#cookies].map((pair) => pair.join("=")).join("; "));
    if (request.method === "POST") headers.set("X-CSRF-TOKEN", this.token);
    const reply = await fetch(`${this.#address}/site/api/${path}`, { ...request, headers });
    for (const cookie of reply.headers.getSetCookie()) {
      const [name = "", value = ""] = (cookie.split(";")[0] ?? "").split("=");
      this.#cookies.set(name, value);
    }
    const text = await reply.text();
    try {
      return { status: reply.status, body: JSON.parse(text) };
    } catch {
      return { status: reply.status, body: text };
    }
  }
}
