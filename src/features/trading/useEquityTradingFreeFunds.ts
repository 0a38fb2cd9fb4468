import { useEffect } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useJoinWalletsRoom } from '@/features/wallets/walletHooks';
import {
  getHasAllWallets,
  getIsEligibleForWallets,
  getWalletsByCurrency,
  getWalletsError,
  walletsSlice,
} from '@/features/wallets/walletsSlice';
import { useCash } from '@/store/account/cash';
import { getEquityTradingFreeFunds } from './equityFreeFunds';

/**
 * What shares can be bought for in the account's own currency, as it is now. Nothing until the wallets are there: the account's sum
 * holds its other currencies as well.
 */
export function useEquityTradingFreeFunds(): number | undefined {
  const hasWallets = useReduxState(getIsEligibleForWallets);
  const seed = useReduxAction(walletsSlice.actions.seedWallets);
  useEffect(() => {
    if (hasWallets) seed({});
  }, [hasWallets, seed]);
  useJoinWalletsRoom({ disabled: !hasWallets });
  useReduxState(getWalletsByCurrency);
  useCash();
  const isAnswered = useReduxState((state: WalletsRoot) => getHasAllWallets(state) || getWalletsError(state) !== null);
  return hasWallets && !isAnswered ? undefined : getEquityTradingFreeFunds();
}

type WalletsRoot = Parameters<typeof getHasAllWallets>[0];
