import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What can be done with the address of a shop. */
export const addressActionsFlyout = registerFlyout<{ address: string; showOpenInExternalApp: boolean }>({
  id: 'cardsAddressActions',
  header: { getTitle: (translate) => translate('label.address') },
  content: lazy(() => import('./AddressActionsFlyoutContent').then((module) => module.AddressActionsFlyoutContent)),
});
