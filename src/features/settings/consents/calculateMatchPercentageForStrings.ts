/** An accent that is left out doesn't move what follows. */
const clean = (text: string): string =>
  text
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z0-9_\s]/g, '');

/** How much of the longer text stands at its place in the other, from 0 to 100. Not a number for two empty ones. */
export function calculateMatchPercentageForStrings(typed: string, expected: string): number {
  const [one, other] = [clean(typed), clean(expected)];
  const matches = [...one].filter((character, index) => character === other[index]).length;
  return (matches / Math.max(one.length, other.length)) * 100;
}
