/*
 * Times the app's chart page against the same candles drawn by `klinecharts` alone, and returns
 * the ratio of the two medians. Each page is one HTML text that sets `window.drawnAt` when its
 * chart stands. `measure` opens it in a new page and reads that mark. The app's page has to be
 * built before `getOurPage` reads it, so `run` starts with that.
 */
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { type Browser, chromium } from 'playwright-core';
import { findChromium } from '../journeys/browser';
import type { ChartConfig, ChartData } from '../src/features/charts/chartProtocol';
import { buildDocument } from '../src/platform/webPageProtocol';
import { countRounds, median } from './tools';

const RUNS = countRounds(9);
/**
 * How many times slower the page's processor is made.
 */
const SLOW_PROCESSOR = 4;

const names = ['background', 'surface', 'text', 'weakText', 'stroke', 'strongStroke', 'icon', 'brand', 'onBrand', 'highlight', 'positive'];
const more = ['negative', 'inverted', 'onInverted', 'skeleton'];
/**
 * One colour serves for all names, since only the time counts here.
 */
const colors = Object.fromEntries([...names, ...more].map((name) => [name, '#336699'])) as ChartConfig['colors'];
const config: ChartConfig = {
  theme: 'aurora',
  fontScale: 1,
  languageCode: 'en-GB',
  colors,
  chartType: 'CandleStick',
  headerHeight: 25,
  isOld: false,
};
/**
 * Ten minutes apart, on a wave between 17 and 23. The first opens at 19.8, reaches 20.5 and 19.4
 * and closes at 20, so that high and low always enclose the other two.
 */
const candles = Array.from({ length: 500 }, (_, index) => {
  const close = 20 + Math.sin(index / 7) * 3;
  return { time: 1_700_000_000 + index * 600, open: close - 0.2, high: close + 0.5, low: close - 0.6, close, volume: 1000 };
});
const data: ChartData = {
  candles,
  visibleRange: null,
  dateTimeFormatOptions: { hour: '2-digit', minute: '2-digit' },
  positions: [],
  precision: 2,
  newPriceFormatType: 'custom',
  customPriceFormatterProps: { languageCode: 'en-GB', options: { minimumFractionDigits: 2, maximumFractionDigits: 2 } },
  resetScroll: true,
  hasReachedEnd: true,
};

/** Two frames after the call the canvas is on the page. */
const whenDrawn = 'requestAnimationFrame(() => requestAnimationFrame(() => { window.drawnAt = performance.now(); }));';

function getOurPage(): string {
  const { body } = JSON.parse(readFileSync('assets/pages/chart.json', 'utf8')) as { body: string };
  // As the app does once the page has loaded.
  const answer = `configure(${JSON.stringify(config)}); setData(${JSON.stringify(data)}); ${whenDrawn}`;
  // The timeout lets the script that tells `loaded` run to its end before the page is configured
  // and gets its data.
  return buildDocument(`const tellApp = ({ type }) => { if (type === 'loaded') setTimeout(() => { ${answer} }); };`, body);
}

function getBarePage(): string {
  // A `</script` inside the library's text would end the tag around it too early. With the
  // backslash it means the same within a string.
  const library = readFileSync('node_modules/klinecharts/dist/umd/klinecharts.min.js', 'utf8').replace(/<\/script/g, '<\\/script');
  // The library counts in milliseconds, the candles in seconds: 1,700,000,000 becomes
  // 1,700,000,000,000.
  const bars = JSON.stringify(candles.map(({ time, ...rest }) => ({ timestamp: time * 1000, ...rest })));
  // The period matches the candles' ten minutes. The loader gives all bars at the first request
  // and an empty list at later ones.
  const draw = `const chart = klinecharts.init('chart');
    chart.setSymbol({ ticker: '-', pricePrecision: 2 });
    chart.setPeriod({ type: 'minute', span: 10 });
    chart.setDataLoader({ getBars: ({ type, callback }) => callback(type === 'init' ? ${bars} : [], false) });`;
  return buildDocument('', `<div id="chart" style="height:100%"></div><script>${library}</script><script>${draw} ${whenDrawn}</script>`);
}

/** In milliseconds, from the start of the page until its chart stands. */
async function measure(browser: Browser, html: string): Promise<number> {
  const page = await browser.newPage({ viewport: { width: 390, height: 275 } });
  const chrome = await page.context().newCDPSession(page);
  // Set before the page opens, so that reading and compiling its scripts is slowed as well.
  await chrome.send('Emulation.setCPUThrottlingRate', { rate: SLOW_PROCESSOR });
  // Answered from memory, so that no network adds to the time.
  await page.route('http://page.test/', (route) => route.fulfill({ contentType: 'text/html', body: html }));
  await page.goto('http://page.test/');
  const drawn = await page.waitForFunction(() => (window as { drawnAt?: number }).drawnAt);
  // `performance.now()` counts from the start of the page's navigation, so the mark is already the
  // duration.
  const time = Number(await drawn.jsonValue());
  await page.close();
  return time;
}

export async function run() {
  execFileSync('node', ['scripts/pages/buildPages.js'], { stdio: 'inherit' });
  const browser = await chromium.launch({ executablePath: findChromium() });
  const pages = { ours: getOurPage(), bare: getBarePage() };
  const times = { ours: [] as number[], bare: [] as number[] };
  for (let run = 0; run < RUNS; run++) {
    // One after the other in each round, so that a busy spell of the machine touches both kinds.
    times.bare.push(await measure(browser, pages.bare));
    times.ours.push(await measure(browser, pages.ours));
  }
  await browser.close();
  return {
    name: 'An instrument’s chart with 500 candles on a slow processor, against the bare chart library',
    value: median(times.ours) / median(times.bare),
    aim: 1.2,
  };
}
