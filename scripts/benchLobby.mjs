import { openPhone } from "./phone.mjs";

/** Letters typed and taken back, so that the list grows and shrinks. */
const keys = [..."dragon", ...Array(6).fill("Backspace"), ..."book 1 2"];

/**
 * How the lobby of 5,000 games answers on a slow phone, in milliseconds: from each key of a search to the frame
 * that shows its letter, and the longest task while scrolling from top to bottom.
 * @param {import("playwright-core").Browser} browser
 * @param {string} address where client and demo site are served
 */
export async function measureLobby(browser, address) {
  await fetch(new URL("/site/demo?popup=none", address));
  const page = await openPhone(browser, address);
  await page.goto(address);
  await page.getByRole("navigation", { name: "Games" }).getByRole("button", { name: "Slots" }).tap();
  await page.getByRole("button", { name: "Grand Arcade" }).filter({ visible: true }).tap();
  await page
    .getByRole("button", { name: /^Golden Lantern/ })
    .first()
    .waitFor();
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: 4 });

  const letters = await typeLetters(page);
  await page.keyboard.press("Escape");
  await page.getByRole("tab", { name: "All", exact: true }).tap();
  await page.waitForTimeout(1000);
  const longestTask = await scrollThrough(browser, page);
  await page.context().close();
  return { letters, longestTask };
}

/** @param {import("playwright-core").Page} page */
async function typeLetters(page) {
  await page.getByRole("button", { name: "Search" }).tap();
  await page.getByRole("searchbox").waitFor();
  await page.evaluate(() => {
    window.letters = [];
    let pressed = 0;
    const afterFrame = new MessageChannel();
    afterFrame.port1.onmessage = ({ data }) => window.letters.push(performance.now() - data);
    addEventListener("keydown", (event) => (pressed = event.timeStamp), true);
    addEventListener("input", () => requestAnimationFrame(() => afterFrame.port2.postMessage(pressed)), true);
  });
  for (const [place, key] of keys.entries()) {
    await page.keyboard.press(key);
    await page.waitForFunction((typed) => window.letters.length === typed, place + 1);
    await page.waitForTimeout(100);
  }
  return page.evaluate(() => window.letters);
}

/**
 * @param {import("playwright-core").Browser} browser
 * @param {import("playwright-core").Page} page
 */
async function scrollThrough(browser, page) {
  await browser.startTracing(page, { categories: ["toplevel"] });
  await page.evaluate(async () => {
    const list = [...document.querySelectorAll("main")].find((main) => main.clientHeight > 0);
    // Pixels a millisecond: phones let no list fly faster.
    const speed = 8;
    const begin = performance.now();
    while (list.scrollTop + list.clientHeight < list.scrollHeight - 1) {
      list.scrollTop = speed * (performance.now() - begin);
      await new Promise(requestAnimationFrame);
    }
    // What the list does once it stands counts too.
    await new Promise((done) => setTimeout(done, 500));
  });
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString());
  const mainThreads = traceEvents
    .filter(({ name, args }) => name === "thread_name" && args.name === "CrRendererMain")
    .map(({ pid, tid }) => `${pid} ${tid}`);
  const tasks = traceEvents.filter(
    ({ name, pid, tid }) => name.endsWith("RunTask") && mainThreads.includes(`${pid} ${tid}`),
  );
  // The time that the thread itself worked: other programs on this machine don't count.
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur / 1000));
}
