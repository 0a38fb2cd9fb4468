#!/usr/bin/env node
// Lets an exported page load what its first screen is made of together with the app: node scripts/preloadFirstScreen.mjs dist/web
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const [folder = ''] = process.argv.slice(2);
const scripts = join(folder, '_expo/static/js/web');
const code = readdirSync(scripts)
  .filter((name) => name.endsWith('.js'))
  .map((name) => readFileSync(join(scripts, name), 'utf8'))
  .join('\n');

// Beside each import() stand the files that it needs.
const files = /\["[^\]]*\/WelcomeScreen-\w+\.js"[^\]]*\]/.exec(code)?.[0];
if (!files) throw new Error('Nothing is loaded for the first screen');
const links = JSON.parse(files).map((file) => `<link rel="preload" as="script" href="${file}">`);
const page = join(folder, 'index.html');
// After the app's own files, which are asked for first.
writeFileSync(page, readFileSync(page, 'utf8').replace('</body>', `${links.join('')}</body>`));
