/*
 * Plays one continuous visit in WebKit, from the welcome pop-up to a game that needs a new tab.
 * The steps share one session and build on each other: each starts on the screen that the step
 * before it left open. The test is skipped on machines without WebKit.
 */
import { test } from "vitest";
import { hasWebkit } from "../scripts/webkit.mjs";
import { serveSite } from "./browser.ts";
import { password } from "./login.ts";
import { fillText, texts } from "./texts.ts";
import { openWebkit } from "./webkit.ts";

test.skipIf(!hasWebkit())(
  "on an iPhone, a player can close the welcome pop-up, log in, deposit and play a game",
  async () => {
    const { address, changeSite } = await serveSite({ popup: "picture" });
    const phone = await openWebkit(address);
    await phone.tap(texts.Close);
    await phone.tap(texts.login);
    await phone.type(texts.username, "demo");
    await phone.type(texts.password, password);
    // The first tap on this name opens the form, and this one sends it.
    await phone.tap(texts.login);
    await phone.waitForText("IDR 1,250,000.50");

    await phone.tap(texts["My Account"]);
    await phone.waitForText("Demo Player");
    await phone.tap(texts.Close);

    await phone.tap(texts.MenuFunds);
    await phone.tap(texts.Deposit);
    await phone.tap("Ocean Bank - XXXX - XXXX -TOSO");
    await phone.tap(texts.senderBank);
    await phone.tap("Ocean Bank - XXXX - XXXX -7001");
    await phone.type(texts.DepositAmount, "250000");
    await phone.tap(texts.agreeTerm);
    await phone.tap(texts.Deposit);
    await phone.waitForText(fillText("Successfully deposit {amount}", "IDR 250,000"));
    await phone.tap("OK");

    await phone.tap(texts.MenuHome);
    await phone.tap(texts.Casino);
    await phone.tap("Golden Hall");
    // Until `leaveFrame`, lookups run inside the game's iframe and can't find anything in the
    // client around it.
    await phone.enterFrame();
    await phone.waitForText("Play for money");
    await phone.leaveFrame();
    await phone.pressBack();
    await phone.tap(texts.Yes);
    // The same amount as after the login: the deposit of 250,000 isn't part of the balance yet.
    await phone.waitForText("IDR 1,250,000.50");

    // WebKit blocks a game provider's cookies in iframes, and only opens a new tab directly after a tap.
    await changeSite("games=foreign&maker=cookie");
    await phone.tap("Golden Hall");
    await phone.enterFrame();
    await phone.waitForText("Your game session has expired");
    // The button for the new tab belongs to the client, not to the iframe.
    await phone.leaveFrame();
    await phone.tap(texts["Open in a new tab"]);
    await phone.waitForText(texts.gameInNewTab);
  },
);
