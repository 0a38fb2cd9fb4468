/** How many decimals a value has when it is written out: 2 for 0.05, 8 for 1.5e-7. */
export function getPrecision(value: number): number {
  const [digits = '', exponent = '0'] = String(value).split('e');
  const decimals = digits.split('.')[1]?.length ?? 0;
  return Math.max(0, decimals - Number(exponent));
}
