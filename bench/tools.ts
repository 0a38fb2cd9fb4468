import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';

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
