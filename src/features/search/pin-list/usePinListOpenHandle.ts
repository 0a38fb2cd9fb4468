import { useMemo } from 'react';
import type { FlyoutOpener } from '@/core/layout/flyouts/registerFlyout';
import { getCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
import { pinListContextMenu } from './pinListContextMenu';

/** Opens the menu of a list. A customer whose account isn't active yet is led to what is missing instead. */
export function usePinListOpenHandle(listId: number): FlyoutOpener {
  const menu = pinListContextMenu.useOpen(() => ({ listId }));
  return useMemo(
    () => ({
      ...menu,
      async toggle(event) {
        if (getCustomerIsReadyToTradeWithActivationStatusCheck()) await menu.toggle(event);
        else handleForbiddenActionForInactiveAccount('pin-list');
      },
    }),
    [menu],
  );
}
