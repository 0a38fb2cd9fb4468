import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import type { Browser } from 'playwright-core';

const env = { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
const stdio = ['ignore', 'ignore', 'inherit'] as const;

/** Whether every bench only has to run to its end: without aims, a few rounds do. */
const isTrial = process.env.BENCH_TRIAL === 'true';

export const countRounds = (rounds: number): number => (isTrial ? 2 : rounds);

export const median = (values: readonly number[]): number => values.toSorted((a, b) => a - b)[values.length >> 1] as number;

/** The whole app, in `dist/browser`: built once for all that measure it in one run. */
export function buildApp(): void {
  const mark = 'dist/browser/measured-by';
  const run = process.env.BENCH_RUN ?? '';
  if (isTrial && existsSync('dist/browser/index.html')) return;
  if (existsSync(mark) && readFileSync(mark, 'utf8') === run) return;
  execFileSync('npm', ['run', 'build:browser'], { env, stdio: [...stdio] });
  writeFileSync(mark, run);
}

/** One page of `bench/apps`. */
export function buildPage(name: string): string {
  const folder = `dist/bench/${name}`;
  mkdirSync(folder, { recursive: true });
  const entry = ['--entry-file', `bench/apps/${name}.tsx`, '--bundle-output', `${folder}/app.js`];
  execFileSync('expo', ['export:embed', '--platform', 'web', '--dev', 'false', ...entry], { env, stdio: [...stdio] });
  writeFileSync(`${folder}/index.html`, '<!doctype html><body style="margin:0"><div id="root"></div><script src="/app.js" defer></script>');
  return folder;
}

/** Measures how many seconds the processor works for a browser's pages meanwhile: time and frames swing with whatever else runs. */
export async function createWorkMeter(browser: Browser): Promise<(action: () => Promise<unknown>) => Promise<number>> {
  const system = await browser.newBrowserCDPSession();
  const read = async () => {
    const { processInfo } = await system.send('SystemInfo.getProcessInfo');
    return processInfo.reduce((sum, { type, cpuTime }) => sum + (type === 'renderer' ? cpuTime : 0), 0);
  };
  return async (action) => {
    const before = await read();
    await action();
    return (await read()) - before;
  };
}

/** How much one works for each second of the other. Side by side, since what else runs lengthens the work of both. */
export async function compareWork(rounds: number, measure: () => Promise<number>, measureOther: () => Promise<number>): Promise<number> {
  const ratios: number[] = [];
  for (let round = 0; round < rounds; round++) {
    const [work, other] = await Promise.all([measure(), measureOther()]);
    ratios.push(work / other);
  }
  return median(ratios);
}
