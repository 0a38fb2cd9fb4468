import type { OverlayCreate } from 'klinecharts';

export type Drawing = Pick<OverlayCreate, 'name' | 'points'>;
/** Of a template: what it was drawn on, and what that cost then. */
export type KeptDrawing = Drawing & { drawnOn?: { ticker: string; price: number } };
type Place = { ticker: string; price: number };

/** By how much the price may have moved since the same drawing was fitted to it. */
const FITTED_BEFORE = 0.01;

/** At another instrument's prices a drawing would lie out of view: there it keeps its distance from the price. */
function fit({ name, points = [], drawnOn }: KeptDrawing, { ticker, price }: Place): { drawing: Drawing; tolerance: number } {
  const isElsewhere = !!drawnOn?.price && drawnOn.ticker !== ticker;
  const ratio = isElsewhere ? price / drawnOn.price : 1;
  return {
    drawing: { name, points: points.map(({ timestamp, value }) => ({ timestamp, value: value && value * ratio })) },
    tolerance: isElsewhere ? FITTED_BEFORE : 0,
  };
}

const isSame = (one: Drawing, { name, points = [] }: Drawing, tolerance: number): boolean =>
  one.name === name &&
  one.points?.length === points.length &&
  points.every(({ timestamp, value = 0 }, index) => {
    const other = one.points?.[index];
    return other?.timestamp === timestamp && Math.abs((other?.value ?? 0) - value) <= tolerance * Math.abs(value);
  });

/** What a template adds to a chart: whoever applies it again would get each line twice, one above the other. */
export const fitTemplate = (template: readonly KeptDrawing[], place: Place, drawn: readonly Drawing[]): Drawing[] =>
  template
    .map((kept) => fit(kept, place))
    .filter(({ drawing, tolerance }) => !drawn.some((other) => isSame(other, drawing, tolerance)))
    .map(({ drawing }) => drawing);

export function getMiddle(drawings: readonly Drawing[]): number {
  const prices = drawings.flatMap(({ points = [] }) => points.map(({ value = 0 }) => value));
  return (Math.min(...prices) + Math.max(...prices)) / 2;
}
