export type TabWidthMode = 'equal' | 'auto';

/** Nothing until every tab has been measured. Equal tabs need room for the longest label. */
export function getTabWidths(
  routes: readonly { key: string }[],
  measured: Readonly<Record<string, number>>,
  barWidth: number,
  givenMode?: TabWidthMode,
): { mode: TabWidthMode; widthsByKey: Readonly<Record<string, number>> } | undefined {
  const keys = routes.map(({ key }) => key);
  if (!keys.every((key) => measured[key] !== undefined)) return undefined;
  const equalWidth = barWidth / keys.length;
  const mode = givenMode ?? (keys.every((key) => measured[key]! <= equalWidth - 0.1) ? 'equal' : 'auto');
  return { mode, widthsByKey: mode === 'auto' ? measured : Object.fromEntries(keys.map((key) => [key, equalWidth])) };
}
