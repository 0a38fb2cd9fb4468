import type { FormatNumber } from './numberFormatters';

/** Shows an amount too small for its decimals as "<0.01" instead of nothing. */
export function formatNumberWithCloseToZeroRounding(
  value: number,
  format: FormatNumber,
  isZeroSmall: boolean | undefined,
  precision = 2,
): string {
  if (Number.isNaN(value)) return '';
  const step = Number(`1e${-precision}`);
  const isTooSmall = value === 0 ? isZeroSmall : value > 0 && value < step / 2;
  return isTooSmall ? `<${format(step)}` : format(value);
}
