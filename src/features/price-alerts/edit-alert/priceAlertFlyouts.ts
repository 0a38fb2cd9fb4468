import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { AnchoredDimensionsConstraint } from '@/core/ui/components/selectableListFlyout';
import type { PriceAlertTab } from './createOrEditPriceAlertPayload';

export const priceAlertNoteFlyout = registerFlyout<{ value: string; onChange: (note: string) => void }>({
  id: 'priceAlertNoteFlyout',
  header: { getTitle: (translate) => translate('price-alert.note.title') },
  content: lazy(() => import('./PriceAlertNoteFlyoutContent').then((module) => module.PriceAlertNoteFlyoutContent)),
  shouldAvoidKeyboard: true,
});

export const priceAlertRecurringFlyout = registerFlyout<{ selectedTab: PriceAlertTab; selected: boolean; onPress: () => void }>({
  id: 'priceAlertRecurring',
  header: { headerVisibility: 'never' },
  getLabel: (translate) => translate('UIControls.recurring'),
  content: lazy(() => import('./PriceAlertRecurringFlyoutContent').then((module) => module.PriceAlertRecurringFlyoutContent)),
  layout: { type: 'condition', if: AnchoredDimensionsConstraint, then: { type: 'anchored' }, else: { type: 'flyout' } },
  scrollable: false,
});
