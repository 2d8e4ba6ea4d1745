// @vitest-environment node
import { expect, test } from "vitest";
import type { TestClient } from "./testClient.ts";
import { startTestServer } from "./testServer.ts";

const server = startTestServer();

/**
 * Sends the ids as separate numbered fields, `msg_id[0]`, `msg_id[1]` and so on, which is the form
 * the server looks for.
 */
const updateMessages = (client: TestClient, type: string, ...ids: string[]) =>
  client.postForm("update-memo-status", {
    type,
    mode: "1",
    ...Object.fromEntries(ids.map((id, index) => [`msg_id[${index}]`, id])),
  });

test("reading or deleting messages updates the list and the unread count; messages to all players can't be deleted", async () => {
  const client = await server.logIn();
  // Reads the unread count from two endpoints, which have to agree after every step.
  const readCounts = async () => {
    const { data } = (await client.get("memo")).body as { data: { inbox: []; inpox_msg_count: number } };
    const { inboxCnt } = (await client.get("api/ajaxCheckMsgs")).body as { inboxCnt: number };
    return [data.inbox.length, data.inpox_msg_count, inboxCnt];
  };
  expect(await readCounts()).toEqual([22, 3, 3]);
  expect((await updateMessages(client, "read", "523", "510")).body).toMatchObject({ s: "s" });
  // Two messages were marked, but the count falls by one, as one of them had been read before.
  expect(await readCounts()).toEqual([22, 2, 2]);
  expect((await updateMessages(client, "delete", "522", "523")).body).toMatchObject({ s: "s" });
  expect(await readCounts()).toEqual([20, 1, 1]);
  expect((await updateMessages(client, "delete", "521", "520")).body).toMatchObject({ s: "f" });
  expect((await updateMessages(client, "delete", "523")).body).toHaveProperty("exception");
  // Neither refused request may change anything, not even for the part of its messages that could
  // be deleted.
  expect(await readCounts()).toEqual([20, 1, 1]);
});
