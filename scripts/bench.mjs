#!/usr/bin/env node
// Runs every file of bench/ (or those named), each in a process of its own: ratios measured side by side, against their aims.
import { execFileSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { bundle } from './run.mjs';

const named = process.argv.slice(2);
const files = readdirSync('bench').filter(
  (file) => /\.tsx?$/.test(file) && (named.length === 0 || named.some((name) => file.startsWith(name))),
);

for (const file of files) {
  const program = `const { run } = await import(${JSON.stringify(pathToFileURL(await bundle(`bench/${file}`)).href)});
    for (const { name, ratio, aim } of [await run()].flat()) {
      console.log(name.padEnd(70), ratio.toFixed(2).padStart(6), '  aim: at most', aim, ratio > aim ? '  MISSED' : '');
    }
    process.exit();`;
  execFileSync(process.execPath, ['--expose-gc', '--input-type=module', '-e', program], { stdio: 'inherit' });
}
