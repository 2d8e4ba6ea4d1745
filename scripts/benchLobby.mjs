import { openPhone } from "./phone.mjs";

/** Types letters and deletes them, so that the list of games shrinks and grows. */
const keys = [..."dragon", ...Array(6).fill("Backspace"), ..."book 1 2"];

/**
 * Measures how fast a lobby with 5,000 games responds on a slow phone. `typingDelays` contains the time from each key
 * press to the next frame. `longestTask` is the longest task while scrolling from top to bottom. All times are in
 * milliseconds.
 * @param {import("playwright-core").Browser} browser
 * @param {string} address URL of the client and the demo site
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

  const typingDelays = await measureTyping(page);
  await page.keyboard.press("Escape");
  await page.getByRole("tab", { name: "All", exact: true }).tap();
  await page.waitForTimeout(1000);
  const longestTask = await measureScrolling(browser, page);
  await page.context().close();
  return { typingDelays, longestTask };
}

/** @param {import("playwright-core").Page} page */
async function measureTyping(page) {
  await page.getByRole("button", { name: "Search" }).tap();
  await page.getByRole("searchbox").waitFor();
  await page.evaluate(() => {
    window.typingDelays = [];
    let pressed = 0;
    const afterFrame = new MessageChannel();
    afterFrame.port1.onmessage = ({ data }) => window.typingDelays.push(performance.now() - data);
    addEventListener("keydown", (event) => (pressed = event.timeStamp), true);
    addEventListener("input", () => requestAnimationFrame(() => afterFrame.port2.postMessage(pressed)), true);
  });
  for (const [index, key] of keys.entries()) {
    await page.keyboard.press(key);
    await page.waitForFunction((typed) => window.typingDelays.length === typed, index + 1);
    await page.waitForTimeout(100);
  }
  return page.evaluate(() => window.typingDelays);
}

/**
 * @param {import("playwright-core").Browser} browser
 * @param {import("playwright-core").Page} page
 */
async function measureScrolling(browser, page) {
  await browser.startTracing(page, { categories: ["toplevel"] });
  await page.evaluate(async () => {
    const list = [...document.querySelectorAll("main")].find((main) => main.clientHeight > 0);
    // Pixels per millisecond. Phones don't scroll faster.
    const speed = 8;
    const begin = performance.now();
    while (list.scrollTop + list.clientHeight < list.scrollHeight - 1) {
      list.scrollTop = speed * (performance.now() - begin);
      await new Promise(requestAnimationFrame);
    }
    // Includes the work that the list does after scrolling has ended.
    await new Promise((done) => setTimeout(done, 500));
  });
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString());
  const mainThreads = traceEvents
    .filter(({ name, args }) => name === "thread_name" && args.name === "CrRendererMain")
    .map(({ pid, tid }) => `${pid} ${tid}`);
  const tasks = traceEvents.filter(
    ({ name, pid, tid }) => name.endsWith("RunTask") && mainThreads.includes(`${pid} ${tid}`),
  );
  // CPU time of the thread, because the duration would include time used by other programs.
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur / 1000));
}
