import { processColor } from 'react-native';
import type { ColorCode } from './palettes';

/** The colour, only `share` as opaque as it is. */
export function withOpacity(color: string, share: number): ColorCode {
  const value = Number(processColor(color));
  const [red, green, blue] = [value >> 16, value >> 8, value].map((part) => part & 255);
  return `rgba(${red}, ${green}, ${blue}, ${Math.round(((value >>> 24) / 255) * share * 1000) / 1000})`;
}
