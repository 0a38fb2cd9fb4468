import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Of the account's own currency without one. */
export const howWeHoldYourCashScreen = registerScreen<{ currency?: string }>({
  id: 'howWeHoldYourCash',
  header: { getTitle: (translate) => translate('MoreViewController.howWeHoldYourCash') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./how-we-hold-your-cash/HowWeHoldYourCashScreenContent').then((module) => module.HowWeHoldYourCashScreenContent),
  ),
});

/** The money-market funds that may hold a customer's cash. `header` stands above them. */
export const qmmfListFlyout = registerFlyout<{ header: string }>({
  id: 'qmmf-list',
  header: { getTitle: (translate) => translate('interest-on-cash.qmmf-list'), titleTestID: 'qmmf-list-title' },
  content: lazy(() => import('./how-we-hold-your-cash/QmmfListFlyoutContent').then((module) => module.QmmfListFlyoutContent)),
});
