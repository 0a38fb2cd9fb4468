/** As far as a double holds them exactly. */
const powersOfTen = Array.from({ length: 23 }, (_, exponent) => Number(`1e${exponent}`));

/** What a calculation leaves at the end of a number: 1.1 * 3 is 3.3000000000000003. Decimals of up to 15 digits lie further apart. */
const NOISE = 2 ** -50;

function toDigits(value: number, digits: number, toInteger: (scaled: number) => number): number {
  const power = powersOfTen[digits] ?? NaN;
  const scaled = value * power;
  // All 15 digits that a double surely holds stand before this place.
  if (!(Math.abs(scaled) < 1e15)) return value;
  const nearest = Math.round(scaled);
  const isExact = Math.abs(scaled - nearest) <= Math.abs(scaled) * NOISE;
  // Adding 0 turns a negative zero into 0.
  return (isExact ? nearest : toInteger(scaled)) / power + 0;
}

/** To the nearest number with so many decimals; halves go away from zero, as in formatted texts. */
export function round(value: number, digits = 0): number {
  return toDigits(value, digits, (scaled) => Math.sign(scaled) * Math.floor(Math.abs(scaled) * (1 + NOISE) + 0.5));
}

/**
 * Down, and a negative amount away from zero. For `ceil` and `floor` a difference of amounts must be rounded to nearest first:
 * 0.3 - 0.1 - 0.2 is a little below 0.
 */
export function floor(value: number, digits = 0): number {
  return toDigits(value, digits, Math.floor);
}

export function ceil(value: number, digits = 0): number {
  return toDigits(value, digits, Math.ceil);
}

/** The decimals with which all of the numbers can be shown in full, `maximum` at most. */
export function getGreatestFractionalDigitsCount(numbers: readonly number[], maximum: number): number {
  for (let digits = 0; digits < maximum; digits++) {
    if (numbers.every((value) => floor(value, digits) === ceil(value, digits))) return digits;
  }
  return maximum;
}

export function getIntegerDigitsCount(value: number): number {
  return String(Math.trunc(Math.abs(value))).length;
}

/** Up to twenty decimals; what a calculation leaves at the end of a number doesn't count. */
export const getFractionDigitsCount = (value: number): number => getGreatestFractionalDigitsCount([value], 20);

/** From the first digit that isn't 0 to the last decimal that the precision allows: 10 has two, and with one decimal three. */
export function getSignificantDigitsCount(value: number, precision: number): number {
  return round(Math.abs(value), precision).toFixed(precision).replace('.', '').replace(/^0+/, '').length;
}

/** 0.01 for two decimals. */
export const leastNonzeroNumberWithPrecision = (precision: number): number => Number(`1e-${precision}`);

export function roundUpToTheNearestNumber(value: number, step: number): number {
  return round(ceil(value / step) * step, getFractionDigitsCount(step));
}

/** The greatest number of so many digits in place of one that has more. */
export const getNumberWithLimitedIntegerDigitsCount = (value: number, maximum: number): number =>
  getIntegerDigitsCount(value) > maximum ? Math.sign(value) * (10 ** maximum - 1) : value;
