import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { PhoneLayoutWidthThreshold } from '@/core/layout/windowThresholds';
import type { SelectableItem } from './SelectableList';

export const AnchoredDimensionsConstraint = { minWidth: PhoneLayoutWidthThreshold };

export type SelectableListFlyoutProps = {
  title?: string;
  items: readonly SelectableItem[];
  initialSelectedItemId?: string;
  /** The flyout closes by itself. */
  onItemSelect: (id: string) => void;
  /** False keeps the order, where it says something. */
  insertInitialSelectedItemAtTop?: boolean;
};

/** Picks one of a few items. */
export const selectableList = registerFlyout<SelectableListFlyoutProps>({
  id: 'selectableList',
  header: { getTitle: (_translate, { title }) => title },
  content: lazy(() => import('./SelectableListFlyoutContent').then((module) => module.SelectableListFlyoutContent)),
  layout: {
    type: 'condition',
    if: AnchoredDimensionsConstraint,
    then: { type: 'anchored', maxWidth: 360, maxHeight: 480 },
    else: { type: 'flyout' },
  },
  scrollable: false,
});
