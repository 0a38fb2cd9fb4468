import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import type { SubSystem } from '@/core/schemas/accountKinds';

const content = lazy(() => import('./AccountSelectorFlyoutContent').then((module) => module.AccountSelectorFlyoutContent));

export const accountSelectorFlyout = registerFlyout<{ sourceUI: string }>({
  id: 'accountSelector',
  getLabel: (translate) => translate('Account.yours'),
  content,
  layout: {
    type: 'condition',
    if: TabletLayoutDimensionsConstraint,
    then: { type: 'anchored', maxWidth: 500 },
    else: { type: 'flyout', position: 'top' },
  },
});

/** The accounts on the other side: practice or real money. */
export const switchSubSystemAccountSelectorFlyout = registerFlyout<{ sourceUI: string; targetSubSystem: SubSystem }>({
  id: 'switchSubSystemAccountSelector',
  header: {
    getTitle: (translate, { targetSubSystem }) => ({
      text: translate(targetSubSystem === 'DEMO' ? 'SingleLogin.switchToPracticeAccount' : 'SingleLogin.switchToRealAccount'),
    }),
  },
  content,
});

/** For what a press on the account in a header opens. */
export const useAppHeaderOpenAccountSelector = () =>
  accountSelectorFlyout.useOpen(() => ({ sourceUI: 'badge-tap' }), {
    preferredAlignment: 'start',
    spaceBetweenAnchorAndContent: 10,
    minWindowOffset: 0,
  });
