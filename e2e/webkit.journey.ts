import { test } from "vitest";
import { hasWebkit } from "../scripts/webkit.mjs";
import { serveSite } from "./browser.ts";
import { password } from "./login.ts";
import { filled, texts } from "./texts.ts";
import { openWebkit } from "./webkit.ts";

test.skipIf(!hasWebkit())("on an iPhone: greeting, login, account, deposit and a game", async () => {
  const { address, change } = await serveSite({ popup: "picture" });
  const phone = await openWebkit(address);
  await phone.tap(texts.Close);
  await phone.tap(texts.login);
  await phone.type(texts.username, "demo");
  await phone.type(texts.password, password);
  await phone.tap(texts.login);
  await phone.see("IDR 1,250,000.50");

  await phone.tap(texts["My Account"]);
  await phone.see("Demo Player");
  await phone.tap(texts.Close);

  await phone.tap(texts.MenuFunds);
  await phone.tap(texts.Deposit);
  await phone.tap("Ocean Bank - XXXX - XXXX -TOSO");
  await phone.tap(texts.senderBank);
  await phone.tap("Ocean Bank - XXXX - XXXX -7001");
  await phone.type(texts.DepositAmount, "250000");
  await phone.tap(texts.agreeTerm);
  await phone.tap(texts.Deposit);
  await phone.see(filled("Successfully deposit {amount}", "IDR 250,000"));
  await phone.tap("OK");

  await phone.tap(texts.MenuHome);
  await phone.tap(texts.Casino);
  await phone.tap("Golden Hall");
  await phone.enterFrame();
  await phone.see("Play for money");
  await phone.leaveFrame();
  await phone.back();
  await phone.tap(texts.Yes);
  await phone.see("IDR 1,250,000.50");

  // In a frame it keeps a maker's cookie to itself; and a tab that comes after an answer it opens for another tap only.
  await change("games=foreign&maker=cookie");
  await phone.tap("Golden Hall");
  await phone.enterFrame();
  await phone.see("Your game session has expired");
  await phone.leaveFrame();
  await phone.tap(texts["Open in a new tab"]);
  await phone.see(texts.gameInNewTab);
});
