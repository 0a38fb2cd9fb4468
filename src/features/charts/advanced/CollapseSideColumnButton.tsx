import { useTranslate } from '@/core/l10n/useTranslate';
import type { CellController } from '@/core/layout/cellOverrides';
import { CoreButton } from '@/core/ui/CoreButton';

type Props = {
  cellController: CellController;
  side: 'left' | 'right';
  testID?: string;
  marginLeft?: number;
  marginRight?: number;
  marginBottom?: number;
};

/** Folds away the column at the side of a wide layout, and brings it back. */
export function CollapseSideColumnButton({ cellController, side, testID = 'collapsable-side-button', ...margins }: Props) {
  const translate = useTranslate();
  const isCollapsed = cellController.useIsCollapsed();
  const state = isCollapsed ? 'collapsed' : 'expanded';
  return (
    <CoreButton.Icon
      {...margins}
      icon={`sidebar-side-${side}-state-${state}`}
      iconSize={20}
      aria-label={translate(`Accessibility.panel.${side}`)}
      aria-expanded={!isCollapsed}
      testID={`${testID}-${state}`}
      onPress={() => cellController.collapse(!isCollapsed)}
    />
  );
}
