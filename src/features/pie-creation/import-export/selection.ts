import type { CheckBoxState } from '@/core/ui/CoreCheckBox';
import type { AvailableItem, ImportExportMode } from './importExportStore';

export function getSelectionState(items: readonly AvailableItem[], selected: readonly string[]): CheckBoxState {
  if (selected.length === 0) return 'unchecked';
  return selected.length === items.filter(({ selectable }) => selectable).length ? 'checked' : 'indeterminate';
}

/** After a press on the box for all. What has an issue comes into a pie only by a choice of its own. */
export function getNextSelection(mode: ImportExportMode, items: readonly AvailableItem[], state: CheckBoxState): string[] {
  if (state === 'checked') return [];
  const isHarmless = ({ issues }: AvailableItem) => issues.every(({ severity }) => severity === 'INFORMATIVE');
  return items.filter((item) => item.selectable && (mode === 'export' || isHarmless(item))).map(({ ticker }) => ticker);
}
