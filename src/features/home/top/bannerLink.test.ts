import { expect, test } from "vitest";
import { bannerLink } from "./bannerLink";

test.each([
  [{ promotionRowId: "101", link: "https://a.example" }, { page: "Promo" }],
  [{ link: "/promotion" }, { page: "Promo" }],
  [{ link: "/memo" }, { page: "InboxMemo" }],
  [{ link: "/Register " }, { page: "Register" }],
  [{ link: "https://a.example/b?c=1" }, { address: "https://a.example/b?c=1" }],
  [{ link: "www.a.example" }, { address: "https://www.a.example/" }],
  [{ link: "a.example" }, { address: "https://a.example/" }],
  [{ link: "/files/rules.pdf" }, { address: `${location.origin}/files/rules.pdf` }],
  [{ link: "#" }, undefined],
  [{ link: "javascript:alert(1)" }, undefined],
  [{ link: "/" }, undefined],
  [{ link: "/somewhere" }, undefined],
  [{}, undefined],
])("a banner with %j opens %j", (banner, link) => {
  expect(bannerLink(banner)).toEqual(link);
});
