/*
 * Turns the app's colours and font scale into the styles a chart starts from, and offers the
 * measures that go with them. `getChartStyles` keeps the scale in a variable of the module, from
 * which `grow` and `getLabelHeight` take their sizes, so it must run before either is asked.
 * `createTicksBesidePrice` uses that label height later, when a number on the price scale is read.
 */
import type { AxisCreateTicksCallback, Chart, DeepPartial, Styles } from 'klinecharts';
import type { ChartAppearance } from '../chartProtocol';

export const PANE = 'candle_pane';

/**
 * Shared by the whole page: the latest call of `getChartStyles` decides for charts that exist
 * already too.
 */
let fontScale = 1;
/** As large as the customer reads. A plot has room for no more than twice the size. */
export const grow = (size: number): number => size * Math.min(fontScale, 2);
/** Of a tag with one line of text. */
export const getLabelHeight = (): number => 6 + grow(12);

export const FONT = 'ZelvioSans, -apple-system, "Segoe UI", Roboto, "Helvetica Neue", Arial, sans-serif';

/** Takes the palette's six digits. */
export function fade(color: string, alpha: number): string {
  // 0.12 of 255 is 30.6, rounded to 31, which is `1f`. An alpha of 0 gives a single `0`: without
  // the padding the colour would have seven digits.
  const part = Math.round(alpha * 255).toString(16);
  return /^#[\da-f]{6}$/i.test(color) ? color + part.padStart(2, '0') : color;
}

/** What every chart has in common. */
export function getChartStyles({ colors, fontScale: nextFontScale }: Pick<ChartAppearance, 'colors' | 'fontScale'>) {
  // Before the first `grow` below, or `text` would get the size of the previous scale.
  fontScale = nextFontScale;
  const { positive, negative, weakText, stroke, inverted, onInverted, brand, background } = colors;
  const text = { family: FONT, weight: 400, size: grow(12) };
  const bar = { upColor: positive, downColor: negative, noChangeColor: weakText };
  return {
    grid: { show: false },
    candle: {
      bar: {
        ...bar,
        upBorderColor: positive,
        upWickColor: positive,
        downBorderColor: negative,
        downWickColor: negative,
        noChangeBorderColor: weakText,
        noChangeWickColor: weakText,
      },
      tooltip: { showRule: 'none' },
      priceMark: {
        high: { show: false },
        low: { show: false },
        last: {
          upColor: inverted,
          downColor: inverted,
          noChangeColor: inverted,
          line: { show: false },
          text: {
            ...text,
            weight: 500,
            color: onInverted,
            borderRadius: 9,
            paddingLeft: 6,
            paddingRight: 6,
            paddingTop: 3,
            paddingBottom: 3,
          },
        },
      },
    },
    indicator: { tooltip: { title: { ...text, color: weakText }, legend: { ...text, color: weakText } } },
    xAxis: { axisLine: { show: false }, tickLine: { show: false }, tickText: { ...text, color: weakText } },
    yAxis: { axisLine: { show: false }, tickLine: { show: false }, tickText: { ...text, color: weakText } },
    separator: { size: 1, color: stroke },
    crosshair: { show: false },
    overlay: {
      point: {
        color: background,
        borderColor: brand,
        borderSize: 2,
        radius: 4,
        activeColor: brand,
        activeBorderColor: fade(brand, 0.3),
        activeRadius: 5,
        activeBorderSize: 4,
      },
      line: { color: brand, size: 1.5 },
      rect: { color: fade(brand, 0.12), borderColor: brand },
      polygon: { color: fade(brand, 0.12), borderColor: brand },
      circle: { color: fade(brand, 0.12), borderColor: brand },
      arc: { color: brand },
      text: { ...text, color: brand, backgroundColor: 'transparent', borderColor: 'transparent' },
    },
  } satisfies DeepPartial<Styles>;
}

/** Numbers don't look out from beneath the pill of the latest price. It moves more often than they are made. */
export const createTicksBesidePrice =
  (getChart: () => Chart | undefined): AxisCreateTicksCallback =>
  ({ defaultTicks }) =>
    defaultTicks.map(({ coord, value, text }) => ({
      coord,
      value,
      // A getter, so that the price and its place are looked up at each reading and not when the
      // ticks were made.
      get text() {
        const chart = getChart();
        const price = chart?.getDataList().at(-1)?.close;
        // No chart or no pixel for the price leaves -Infinity: the distance is then infinite and
        // the number stays.
        const { y = -Infinity } = (chart?.convertToPixel({ value: price }, { paneId: PANE }) ?? {}) as { y?: number };
        // At a scale of 1 the tag is 18 high, so a number less than 16 pixels from the price's
        // middle is blank.
        return Math.abs(y - coord) < getLabelHeight() - 2 ? '' : text;
      },
    }));
