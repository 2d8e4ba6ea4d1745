// @vitest-environment node
import { expect, test } from "vitest";
import type { SiteVisitor } from "./visitor.ts";
import { withSite } from "./withSite.ts";

const running = withSite();

const change = (visitor: SiteVisitor, type: string, ...ids: string[]) =>
  visitor.postForm("update-memo-status", {
    type,
    mode: "1",
    ...Object.fromEntries(ids.map((id, index) => [`msg_id[${index}]`, id])),
  });

test("list and count follow what is read and deleted", async () => {
  const visitor = await running.loggedIn();
  const counts = async () => {
    const { data } = (await visitor.get("memo")).body as { data: { inbox: []; inpox_msg_count: number } };
    const { inboxCnt } = (await visitor.get("api/ajaxCheckMsgs")).body as { inboxCnt: number };
    return [data.inbox.length, data.inpox_msg_count, inboxCnt];
  };
  expect(await counts()).toEqual([23, 3, 3]);
  expect((await change(visitor, "read", "523", "510")).body).toMatchObject({ s: "s" });
  expect(await counts()).toEqual([23, 2, 2]);
  expect((await change(visitor, "delete", "522", "523")).body).toMatchObject({ s: "s" });
  expect(await counts()).toEqual([21, 1, 1]);
  expect((await change(visitor, "delete", "521", "520")).body).toMatchObject({ s: "f" });
  expect((await change(visitor, "delete", "523")).body).toHaveProperty("exception");
  expect(await counts()).toEqual([21, 1, 1]);
});
