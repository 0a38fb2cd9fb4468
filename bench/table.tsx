import { type Page, chromium } from 'playwright-core';
import { findChromium, servePage } from '../journeys/browser';
import { buildPage, countRounds } from './tools';

const ROUNDS = countRounds(9);
const FRAMES = 150;
/** 60 rows a second, and more. */
const STEP = 120;

/** The processor time of the page, in seconds, while it scrolls. */
async function measure(page: Page, url: string): Promise<number> {
  await page.goto(url);
  await page.waitForFunction(() => /\b10\d\d\b/.test(document.body.innerText));
  await page.waitForTimeout(500);
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const getWork = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value;
  };
  const before = await getWork();
  const shown = await page.evaluate(
    async ([frames, step]) => {
      const list = [...document.querySelectorAll('div')].find(
        (element) => element.scrollHeight > 50_000 && getComputedStyle(element).overflowY === 'auto',
      )!;
      for (let frame = 0; frame < frames!; frame++) {
        list.scrollTop += step!;
        await new Promise(requestAnimationFrame);
      }
      // Whether the rows came along: 100 a row, and what its price has moved.
      const top = list.getBoundingClientRect().top;
      const first = document.elementFromPoint(45, top + 100) as HTMLElement;
      return Math.floor(Number(first.innerText) / 100);
    },
    [FRAMES, STEP],
  );
  const work = (await getWork()) - before;
  await session.detach();
  if (Math.abs(shown - (FRAMES * STEP) / 50) > 4) throw new Error(`Row ${shown} is on display`);
  return work;
}

/** 2,000 rows of eight live cells, scrolled at the same pace. */
export async function run(): Promise<{ name: string; value: number; aim: number }> {
  const folder = buildPage('tableApp');
  const url = await servePage(folder);
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] });
  const page = await browser.newPage({ viewport: { width: 900, height: 800 } });
  // Whatever else the machine does only adds: the quickest turn of each counts.
  const quickest = { plain: Infinity, table: Infinity };
  for (let round = 0; round < ROUNDS; round++) {
    quickest.plain = Math.min(quickest.plain, await measure(page, url));
    quickest.table = Math.min(quickest.table, await measure(page, `${url}/?table`));
  }
  await browser.close();
  return {
    name: 'scrolling a table of 2,000 rows with live cells, against a plain list of them',
    value: quickest.table / quickest.plain,
    aim: 1.3,
  };
}
