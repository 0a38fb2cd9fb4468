import { mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { type Page, chromium } from 'playwright-core';
import { findChromium } from '../browser';
import { KEYBOARD, type Props, SCREEN, type View, getText, isField, isScrollView, isText } from './layout';
import type { Phone } from './phone';

const PICTURES = 'journeys/pictures';

const toPoints = (value: unknown) => (typeof value === 'number' ? `${value}px` : String(value));
const toColor = (value: unknown) => {
  const argb = Number(value) >>> 0;
  return `rgba(${(argb >> 16) & 255},${(argb >> 8) & 255},${argb & 255},${(argb >>> 24) / 255})`;
};
const toTransform = (value: unknown) =>
  (Array.isArray(value) ? (value as object[]) : [])
    .flatMap((part) => Object.entries(part))
    .map(([name, by]) => `${name}(${name.startsWith('translate') ? toPoints(by) : String(by)})`)
    .join(' ');

const sides = ['Top', 'Right', 'Bottom', 'Left'];
const corners = ['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft'];

/** What isn't given is left out. */
const toCss = (rules: Record<string, unknown>) =>
  Object.entries(rules)
    .filter(([, value]) => value !== undefined && value !== '')
    .map(([name, value]) => `${name}:${String(value)}`)
    .join(';');

const writeTextStyle = (props: Props) =>
  toCss({
    'font-family': props.fontFamily,
    'font-size': props.fontSize && toPoints(props.fontSize),
    'line-height': props.lineHeight && toPoints(props.lineHeight),
    'letter-spacing': props.letterSpacing && toPoints(props.letterSpacing),
    'font-variant-numeric': String(props.fontVariant).includes('tabular') ? 'tabular-nums' : undefined,
    'text-transform': props.textTransform,
    'text-align': props.textAlign,
    color: props.color === undefined ? undefined : toColor(props.color),
  });

const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('\n', '<br>');
const writeText = (view: View): string =>
  view.name === 'RCTRawText'
    ? escape(getText(view))
    : `<span style='${writeTextStyle(view.props)}'>${view.children.map(writeText).join('')}</span>`;

/** The views as they lie on the phone: boxes, texts and shipped pictures, without drawings. */
function writePage({ drawn, getFrame, getKeyboard }: Phone): string {
  const draw = (view: View, parent?: View): string => {
    if (view.name === 'RCTRawText') return '';
    const props = { ...view.props, ...drawn.animated.get(view.tag) };
    const { x, y, width, height } = getFrame(view);
    const scroll = drawn.scrolls.get(parent?.tag ?? 0) ?? { x: 0, y: 0 };
    const borders = sides.map((side) => [`border-${side.toLowerCase()}`, props[`border${side}Width`] ?? props.borderWidth, side] as const);
    const [{ uri = '' } = {}] = (Array.isArray(props.source) ? props.source : []) as { uri?: string }[];
    const [, picture] = /^assets_pictures_(.+)$/.exec(uri) ?? [];
    const isDrawing = view.name.startsWith('RNSVGSvg');
    const box = toCss({
      position: 'absolute',
      'box-sizing': 'border-box',
      left: toPoints(x - scroll.x),
      top: toPoints(y - scroll.y),
      // Browsers round texts otherwise.
      width: toPoints(isText(view) ? width + 2 : width),
      height: toPoints(height),
      background: isDrawing ? '#8883' : props.backgroundColor === undefined ? undefined : toColor(props.backgroundColor),
      'border-radius': corners.map((corner) => toPoints(props[`border${corner}Radius`] ?? props.borderRadius ?? 0)).join(' '),
      ...Object.fromEntries(
        borders.map(([name, size, side]) => [
          name,
          size && `${toPoints(size)} solid ${toColor(props[`border${side}Color`] ?? props.borderColor ?? 0xff000000)}`,
        ]),
      ),
      opacity: props.opacity,
      overflow: props.overflow === 'hidden' || isScrollView(view) ? 'hidden' : undefined,
      'z-index': props.zIndex,
      transform: toTransform(props.transform),
      display: props.display === 'none' ? 'none' : undefined,
    });
    if (isText(view))
      return `<div style='${box};${props.numberOfLines === 1 ? 'white-space:nowrap;' : ''}${writeTextStyle(props)}'>${writeText(view)}</div>`;
    if (isField(view)) return `<div style='${box};${writeTextStyle(props)}'>${escape(String(props.text || props.placeholder || ''))}</div>`;
    if (isDrawing) return `<div style='${box}'></div>`;
    const image = picture ? `<img src="file://${resolve('assets/pictures', picture)}.svg" style="width:100%;height:100%">` : '';
    return `<div style='${box}'>${image}${view.children.map((child) => draw(child, view)).join('')}</div>`;
  };
  const fonts = readdirSync('assets/fonts')
    .filter((file) => file.endsWith('.ttf'))
    .map((file) => `@font-face{font-family:"${file.slice(0, -4)}";src:url("file://${resolve('assets/fonts', file)}")}`);
  const keyboard = `<div style='position:absolute;bottom:0;width:100%;height:${getKeyboard() && KEYBOARD}px;background:#aab'></div>`;
  return `<!doctype html><meta charset=utf-8><style>${fonts.join('')}body{margin:0;font:14px sans-serif}</style>
    <div style="position:relative;width:${SCREEN.width}px;height:${SCREEN.height}px;overflow:hidden">${drawn.root.map((view) => draw(view)).join('')}${keyboard}</div>`;
}

/** Keeps what the phone shows. `drawPictures` makes pictures of it, beside those of the other journeys. */
export function takePicture(phone: Phone, name: string): void {
  mkdirSync(PICTURES, { recursive: true });
  writeFileSync(join(PICTURES, `${name}.html`), writePage(phone));
}

let page: Promise<Page> | undefined;

/** Of one journey. The browser stays open for the next one's. */
export async function drawPictures(journey: string): Promise<void> {
  page ??= chromium
    .launch({ executablePath: findChromium() })
    .then((browser) => browser.newPage({ viewport: SCREEN, deviceScaleFactor: 2 }));
  for (const file of readdirSync(PICTURES).filter((name) => name.startsWith(`${journey}-`) && name.endsWith('.html'))) {
    const taken = resolve(PICTURES, file);
    await (await page).goto(`file://${taken}`);
    await (await page).screenshot({ path: taken.replace('.html', '.png') });
    rmSync(taken);
  }
}
