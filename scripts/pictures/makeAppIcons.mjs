/** Draws the pictures that the systems show for the app: its icons and what stands there while it starts. Run it from the project's root. */
import { execFileSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { mark, markWidth } from './brand.mjs';
import { box, definitions, face, tones } from './shapes.mjs';

const folder = 'assets/app';
const SIDE = 1024;

/** The mark in the middle, as high as that share of the picture. */
function drawMark(share, color, coinColor) {
  const height = SIDE * share;
  const width = (height * (194 - 62 + markWidth)) / (196 - 60 + markWidth);
  return mark((SIDE - width) / 2, (SIDE - height) / 2, height, color, coinColor);
}

const { light, dark } = tones;
const ground = box(0, 0, SIDE, SIDE, 0, face('ink'));
const pictures = {
  icon: ground + drawMark(0.5, '#FFFFFF', light.logoCoin),
  // Android cuts its icons to many shapes: only the middle two thirds are sure to be seen.
  'adaptive-background': ground,
  'adaptive-foreground': drawMark(0.38, '#FFFFFF', light.logoCoin),
  'adaptive-monochrome': drawMark(0.38, '#FFFFFF', '#FFFFFF'),
  'splash-light': drawMark(1, light.brand, light.logoCoin),
  'splash-dark': drawMark(1, dark.brand, dark.logoCoin),
  favicon: box(0, 0, SIDE, SIDE, SIDE * 0.22, face('ink')) + drawMark(0.62, '#FFFFFF', light.logoCoin),
};

mkdirSync(folder, { recursive: true });
const executablePath = execFileSync('sh', ['-c', 'command -v chromium || command -v google-chrome']).toString().trim();
const browser = await chromium.launch({ executablePath });
const page = await browser.newPage();
for (const [name, drawing] of Object.entries(pictures)) {
  const side = name === 'favicon' ? 192 : SIDE;
  await page.setViewportSize({ width: side, height: side });
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${SIDE} ${SIDE}">${definitions(light)}${drawing}</svg>`;
  await page.setContent(`<style>body { margin: 0 } svg { display: block }</style>${svg}`);
  await page.screenshot({ path: `${folder}/${name}.png`, omitBackground: true });
}
await browser.close();
