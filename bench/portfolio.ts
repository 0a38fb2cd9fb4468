/*
 * Measures what messages about a portfolio of 500 holdings cost while it is scrolled, how much of
 * the page they change and whether they make the heap grow. The built page offers a global
 * `receive`, which the scripts run in it call with the index of a holding. Two browsers open the
 * same page: one gets messages, the other is scrolled without any as the yardstick. Changes are
 * counted first, then the work is compared, and the heap comes last, when the second browser is
 * closed.
 */
import { type Page, chromium } from 'playwright-core';
import { findChromium, servePage } from '../journeys/browser';
import { buildPage, compareWork, countRounds, createWorkMeter } from './tools';

const ROUNDS = countRounds(9);
const MESSAGES_A_SECOND = 5;
const ROW_HEIGHT = 80;

type Receive = (first: number) => void;

/** Scrolls through 500 holdings. Messages come with every third frame: more often than in life, so that their work stands out. */
const scroll = (page: Page, isReceiving: boolean) =>
  page.evaluate(
    async ([receives, rowHeight]) => {
      const { receive } = globalThis as unknown as { receive: Receive };
      const list = document.querySelector('[data-testid="portfolio-list"]')!;
      for (let frame = 0; frame < 300; frame++) {
        // The list is 500 * 80 = 40,000 pixels high, so a frame moves it (40,000 - 800) / 300,
        // about 131.
        list.scrollTop = (frame / 300) * (500 * rowHeight - 800);
        // Passes the index of the row at the top: in frame 3 the list is at 392, and 392 / 80
        // rounds down to 4.
        if (receives && frame % 3 === 0) receive(Math.floor(list.scrollTop / rowHeight));
        await new Promise(requestAnimationFrame);
      }
    },
    [isReceiving, ROW_HEIGHT] as const,
  );

/** For each holding that a message is about. */
const countChangedTexts = (page: Page) =>
  page.evaluate(async () => {
    const { receive } = globalThis as unknown as { receive: Receive };
    document.querySelector('[data-testid="portfolio-list"]')!.scrollTop = 0;
    // Drawing the rows at the top has to be over before the observer starts, or it would count as
    // changes.
    await new Promise((resolve) => setTimeout(resolve, 1000));
    const rows = document.querySelectorAll('[data-testid="eq-portfolio-tab-investment-item"]').length;
    let changes = 0;
    // Counts records, not rows: a row whose text and class both change adds two.
    const observer = new MutationObserver((records) => (changes += records.length));
    observer.observe(document.body, { subtree: true, childList: true, characterData: true, attributes: true, attributeFilter: ['class'] });
    for (let message = 0; message < 10; message++) {
      receive(0);
      // The pause lets the page draw, and lets the observer deliver its records; disconnecting
      // drops those still pending.
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
    observer.disconnect();
    // An average for one message and one holding, with at most 12 holdings counted: 240 records
    // give 240 / 10 / 12 = 2.
    return changes / 10 / Math.min(12, rows);
  });

async function open(url: string) {
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] });
  const page = await browser.newPage({ viewport: { width: 390, height: 800 } });
  await page.goto(url);
  await page.getByTestId('eq-portfolio-tab-investment-item').first().waitFor();
  const measureWork = await createWorkMeter(browser);
  return { browser, page, measureScroll: (isReceiving: boolean) => measureWork(() => scroll(page, isReceiving)) };
}

/** 500 holdings, about which messages come several times a second. */
export async function run() {
  const url = await servePage(buildPage('portfolio'));
  // Gets no messages at any time, so its scrolling shows the cost of the frames alone.
  const still = await open(url);
  const { browser, page, measureScroll } = await open(url);
  const changedTexts = await countChangedTexts(page);

  const compare = (rounds: number) =>
    compareWork(
      rounds,
      () => measureScroll(true),
      () => still.measureScroll(false),
    );
  // The first time they compile.
  await compare(1);
  const work = await compare(ROUNDS);
  await still.browser.close();

  const chrome = await page.context().newCDPSession(page);
  const measureHeap = async () => {
    await chrome.send('HeapProfiler.collectGarbage');
    return (await chrome.send('Runtime.getHeapUsage')).usedSize;
  };
  const receiveMany = (count: number) =>
    page.evaluate(async (messages) => {
      const { receive } = globalThis as unknown as { receive: Receive };
      for (let message = 0; message < messages; message++) {
        // The index runs from 0 to 479 and starts over, so it stays within the 500 holdings.
        receive(message % 480);
        // A frame passes after about 20 messages, so that the page draws in between; 18,000
        // messages take 900 frames.
        if (message % 20 === 0) await new Promise(requestAnimationFrame);
      }
    }, count);
  // Fills what fills only once, so that the baseline isn't taken from a page that has hardly
  // worked.
  await receiveMany(1000);
  const before = await measureHeap();
  // An hour's worth.
  await receiveMany(3600 * MESSAGES_A_SECOND);
  const after = await measureHeap();
  await browser.close();
  return [
    { name: 'work for frames of 500 holdings while messages come, against none coming', value: work, aim: 1.4 },
    { name: 'texts drawn anew for each holding that a message is about', value: changedTexts, aim: 2 },
    { name: `heap after an hour of messages (${Math.round(after / 1e6)} MB), against before`, value: after / before, aim: 1.1 },
  ];
}
