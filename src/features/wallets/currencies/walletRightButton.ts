import { useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { spendingPotsMoveCashScreen } from '@/features/cards/spendingPotsMoveCashScreen';
import { type WalletRightButton, changeCurrencyFlyout } from '../changeCurrencyFlyout';
import type { WalletRightButtonConfig } from './CurrencyWallets';

/** The button on each row of a list of wallets. A press ends the choice of a currency. */
export function useWalletRightButtonConfig(config: WalletRightButton | undefined): WalletRightButtonConfig | undefined {
  const t = useTranslate();
  const type = config?.type;
  const onPress = config && (config.type === 'deposit' ? config.onDepositPress : config.onMoveCashPress);
  return useMemo(() => {
    if (!type) return undefined;
    const moveCash = (currencyCode: string) =>
      void spendingPotsMoveCashScreen.open({ fromPot: 'spending', currencyCode, sourceUI: 'wallet-details' });
    return {
      text: type === 'deposit' ? t('UIControls.depositNoColon') : t('label.move-cash'),
      onPress(currencyCode) {
        (onPress ?? moveCash)(currencyCode);
        changeCurrencyFlyout.closeAll();
      },
    };
  }, [type, onPress, t]);
}
