import { dot, stroke } from './shapes.mjs';

/** The brand's mark in a square of 256 units: the way of money, rising, and the coin that it began with. */
export const markLine = 'M116 60H194C194 132 62 124 62 196H194';
export const markWidth = 36;
export const markCoin = [64, 62, 20];

export const mark = (x, y, height, color, coinColor) => {
  const scale = height / (196 - 60 + markWidth);
  return `<g transform="translate(${x} ${y}) scale(${scale}) translate(${markWidth / 2 - 62} ${markWidth / 2 - 60})">${stroke(markLine, color, markWidth)}${dot(...markCoin, coinColor)}</g>`;
};

/** The mark is the name's first letter; the others have its line and its round ends. */
export function wordmark(color, markColor, coinColor) {
  const width = (30 * markWidth) / (196 - 60 + markWidth);
  const [top, middle, bottom] = [width / 2, 15, 30 - width / 2];
  const letters = [
    `M70 ${top}H54V${bottom}H70M54 ${middle}H68`,
    `M97 ${top}V${bottom}H113`,
    `M132 ${top}L144 ${bottom}L156 ${top}`,
    `M181 ${top}V${bottom}`,
  ].join('');
  return (
    mark(0, 0, 30, markColor, coinColor) +
    stroke(letters, color, width) +
    dot(222, 15, 15 - width / 2, 'none', { stroke: color, 'stroke-width': width })
  );
}
