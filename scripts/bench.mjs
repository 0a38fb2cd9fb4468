#!/usr/bin/env node
// Runs every file of bench/ (or those named), each in a process of its own: what was measured, against its aim.
import { execFileSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { openServices } from './localServices.mjs';
import { bundle } from './run.mjs';

// A trial only shows that each still runs: few rounds, no aims.
const isTrial = process.argv.includes('--trial');
process.env.BENCH_TRIAL = String(isTrial);
const named = process.argv.slice(2).filter((word) => word !== '--trial');
const files = readdirSync('bench').filter(
  (file) => file !== 'tools.ts' && /\.tsx?$/.test(file) && (named.length === 0 || named.some((name) => file.startsWith(name))),
);

// For those that need an app with a service behind it.
process.env.LOCAL_SERVICE = 'true';
process.env.LOCAL_SERVICES_URL = await openServices(await bundle('local-service/main.ts', { isFunction: true }));
process.env.BENCH_RUN = String(Date.now());

for (const file of files) {
  const program = `const { run } = await import(${JSON.stringify(pathToFileURL(await bundle(`bench/${file}`)).href)});
    for (const { name, value, aim, isFloor = false } of [await run()].flat()) {
      const isMissed = isFloor ? value < aim : value > aim;
      const judgement = ${isTrial} ? [] : ['  aim:', isFloor ? 'at least' : 'at most', aim, isMissed ? '  MISSED' : ''];
      console.log(name.padEnd(80), value.toFixed(value < 100 ? 2 : 0).padStart(6), ...judgement);
    }
    process.exit();`;
  const measure = () => execFileSync(process.execPath, ['--expose-gc', '--input-type=module', '-e', program], { stdio: 'inherit' });
  try {
    measure();
  } catch {
    // A browser on a busy machine now and then misses a press. What fails twice is a fault.
    measure();
    console.log(`${file}, but only the second time: see above`);
  }
}
