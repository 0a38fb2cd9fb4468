/*
 * Measures what a list of 500 live rows costs a frame, how many rows it asks quotes for and
 * whether its heap grows. A forked service emits quotes on a timer and reports which keys were
 * joined and left, from which `joined` is kept. Two browsers scroll the list, one of them with
 * `plain` in its address, and their work is compared. Only then does one more page, in the first
 * browser, supply the room sizes and the heap.
 */
import { fork } from 'node:child_process';
import { type Browser, type Page, chromium } from 'playwright-core';
import { findChromium, servePage } from '../journeys/browser';
import { buildPage, compareWork, countRounds, createWorkMeter, median } from './tools';

const ROUNDS = countRounds(5);
const QUOTES_A_SECOND = 300;
const TICKERS = 500;
const ROW_HEIGHT = 70;
/** As many as the window has room for. */
const ROWS_ON_DISPLAY = 12;

/** Through the whole list, by as much with each frame: as in five seconds where nothing else runs. */
const scroll = (page: Page) =>
  page.evaluate(async (height) => {
    // Found by size and style: 500 rows of 70 pixels make 35,000, well over the 20,000 asked for.
    const list = [...document.querySelectorAll('div')].find(
      (element) => element.scrollHeight > 20_000 && getComputedStyle(element).overflowY === 'auto',
    )!;
    for (let frame = 0; frame < 300; frame++) {
      // Each frame moves (35,000 - 800) / 300 = 114 pixels, however long the frame took.
      list.scrollTop = (frame / 300) * (height - 800);
      await new Promise(requestAnimationFrame);
    }
  }, TICKERS * ROW_HEIGHT);

/** 500 rows whose prices change all the time. */
export async function run() {
  const folder = buildPage('liveList');
  const service = fork('local-service/socketFixture.mjs', { execArgv: ['--disable-warning=MODULE_TYPELESS_PACKAGE_JSON'] });
  // The first message is an array with the port second; the page can't be opened before it is
  // known.
  const port = await new Promise((resolve) => service.once('message', ([, value]: unknown[]) => resolve(value)));
  const joined = new Set<string>();
  service.on('message', ([name, keys]: [string, string[]]) => {
    if (name === 's-eqs') for (const key of keys) joined.add(key);
    if (name === 'us-eqs') for (const key of keys) joined.delete(key);
  });
  let turn = 0;
  const send = (count: number) => {
    // `turn` is the number of quotes asked for so far: 0, 15, 30 and so on at the normal pace.
    service.send(['emitQuotes', '/live', 'eqs', count, TICKERS, turn]);
    turn += count;
  };
  // 15 quotes every 50 milliseconds, 20 times a second, make 300.
  const quotes = setInterval(send, 50, QUOTES_A_SECOND / 20);

  const url = `${await servePage(folder)}/?service=${String(port)}`;
  const launch = () => chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] });
  const [browser, plainBrowser] = [await launch(), await launch()];
  const open = async (browserOfPage: Browser, address: string) => {
    const page = await browserOfPage.newPage({ viewport: { width: 390, height: 800 } });
    await page.goto(address);
    await page.getByText('£').first().waitFor();
    return page;
  };

  const createMeasure = async (browserOfPage: Browser, address: string) => {
    const measureWork = await createWorkMeter(browserOfPage);
    // Opening and closing the page stay outside the metered part, so loading doesn't count as work
    // for scrolling.
    return async () => {
      const page = await open(browserOfPage, address);
      const work = await measureWork(() => scroll(page));
      await page.close();
      return work;
    };
  };
  const work = await compareWork(ROUNDS, await createMeasure(browser, url), await createMeasure(plainBrowser, `${url}&plain`));
  await plainBrowser.close();

  // Pages that were closed left nothing.
  joined.clear();
  const page = await open(browser, url);
  const chrome = await page.context().newCDPSession(page);
  const measureHeap = async () => {
    // Without a collection first, garbage that happens to lie around would count as growth.
    await chrome.send('HeapProfiler.collectGarbage');
    return (await chrome.send('Runtime.getHeapUsage')).usedSize;
  };
  const sizes: number[] = [];
  const samples = setInterval(() => sizes.push(joined.size), 20);
  await scroll(page);
  clearInterval(samples);
  // Taken after the scroll, so that what scrolling fills belongs to the baseline.
  const before = await measureHeap();
  clearInterval(quotes);
  // Two minutes' worth, in twelve seconds.
  const fastQuotes = setInterval(send, 50, QUOTES_A_SECOND / 2);
  // 150 quotes every 50 milliseconds are 3,000 a second; 12 seconds of them make 36,000, as do 120
  // seconds at 300.
  await page.waitForTimeout(12_000);
  clearInterval(fastQuotes);
  const after = await measureHeap();
  await browser.close();
  service.kill();
  // For the rows, a median of 36 joined keys over 12 on display gives 3, which is just the aim.
  return [
    {
      name: `work for a frame of ${TICKERS} live rows at ${QUOTES_A_SECOND} quotes a second, against plain React DOM`,
      value: work,
      aim: 1.5,
    },
    {
      name: 'rows that quotes are asked for, for each on display, while the list is scrolled',
      value: median(sizes) / ROWS_ON_DISPLAY,
      aim: 3,
    },
    { name: `heap after two minutes of quotes (${Math.round(after / 1e6)} MB), against before`, value: after / before, aim: 1.1 },
  ];
}
