import { type Page, chromium } from 'playwright-core';
import { findChromium, servePage } from '../journeys/browser';
import { buildPage, countRounds, median } from './tools';

const ROUNDS = countRounds(5);
const MESSAGES_A_SECOND = 5;
const ROW_HEIGHT = 80;
/** The processor of a cheap phone. */
const SLOW_PROCESSOR = 4;

type Receive = (first: number) => void;

/** Scrolls through 500 holdings in five seconds, and gives how many frames were drawn. */
const countFrames = (page: Page, messagesASecond: number) =>
  page.evaluate(
    async ([rate, rowHeight]) => {
      const { receive } = globalThis as unknown as { receive: Receive };
      const list = document.querySelector('[data-testid="portfolio-list"]')!;
      const startedAt = performance.now();
      let frames = 0;
      let messages = 0;
      for (let time = 0; time < 5000; time = performance.now() - startedAt) {
        list.scrollTop = (time / 5000) * (500 * rowHeight! - 800);
        if (messages < (time / 1000) * rate!) {
          messages += 1;
          receive(Math.floor(list.scrollTop / rowHeight!));
        }
        frames += 1;
        await new Promise(requestAnimationFrame);
      }
      return frames;
    },
    [messagesASecond, ROW_HEIGHT] as const,
  );

/** For each holding that a message is about. */
const countChangedTexts = (page: Page) =>
  page.evaluate(async () => {
    const { receive } = globalThis as unknown as { receive: Receive };
    document.querySelector('[data-testid="portfolio-list"]')!.scrollTop = 0;
    await new Promise((resolve) => setTimeout(resolve, 1000));
    const rows = document.querySelectorAll('[data-testid="eq-portfolio-tab-investment-item"]').length;
    let changes = 0;
    const observer = new MutationObserver((records) => (changes += records.length));
    observer.observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true, attributeFilter: ['class'] });
    for (let message = 0; message < 10; message++) {
      receive(0);
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
    observer.disconnect();
    return changes / 10 / Math.min(12, rows);
  });

/** 500 holdings, about which messages come several times a second. */
export async function run() {
  const folder = buildPage('portfolio');
  const url = await servePage(folder);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] });
  const page = await browser.newPage({ viewport: { width: 390, height: 800 } });
  await page.goto(url);
  await page.getByTestId('eq-portfolio-tab-investment-item').first().waitFor();
  const chrome = await page.context().newCDPSession(page);
  const changedTexts = await countChangedTexts(page);

  await chrome.send('Emulation.setCPUThrottlingRate', { rate: SLOW_PROCESSOR });
  // The first time it compiles.
  await countFrames(page, MESSAGES_A_SECOND);
  const ratios: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const still = await countFrames(page, 0);
    ratios.push((await countFrames(page, MESSAGES_A_SECOND)) / still);
  }
  await chrome.send('Emulation.setCPUThrottlingRate', { rate: 1 });

  const measureHeap = async () => {
    await chrome.send('HeapProfiler.collectGarbage');
    return (await chrome.send('Runtime.getHeapUsage')).usedSize;
  };
  const receiveMany = (count: number) =>
    page.evaluate(async (messages) => {
      const { receive } = globalThis as unknown as { receive: Receive };
      for (let message = 0; message < messages; message++) {
        receive(message % 480);
        if (message % 20 === 0) await new Promise(requestAnimationFrame);
      }
    }, count);
  await receiveMany(1000);
  const before = await measureHeap();
  // An hour's worth.
  await receiveMany(3600 * MESSAGES_A_SECOND);
  const after = await measureHeap();
  await browser.close();
  return [
    { name: 'frames of 500 holdings while messages come, against none coming', value: median(ratios), aim: 0.95, isFloor: true },
    { name: 'texts drawn anew for each holding that a message is about', value: changedTexts, aim: 2 },
    { name: `heap after an hour of messages (${Math.round(after / 1e6)} MB), against before`, value: after / before, aim: 1.1 },
  ];
}
