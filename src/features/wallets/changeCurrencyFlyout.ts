import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PotType } from '@/core/schemas/wallets';
import type { OtherCurrencies } from './currencies/CurrencyWallets';
import type { ExchangeFundsParams } from './exchangeFundsScreen';

export type WalletRightButton =
  | { type: 'deposit'; onDepositPress: (currencyCode: string) => void }
  | { type: 'move-cash'; onMoveCashPress?: (currencyCode: string) => void };

/** Which wallets of a pot are shown, and what can be done with them. */
export type WalletListSettings = OtherCurrencies & {
  allowedCurrencies: readonly string[];
  selectedCurrencyCode?: string;
  onCurrencySelect?: (currencyCode: string) => void;
  walletRightButtonConfig?: WalletRightButton;
  /** Sections whose rows have no button. */
  sectionsWithHiddenRightButton?: readonly string[];
};
export type PotWalletListSettings = WalletListSettings & { tabBarMarginBottom: number };

type Common = {
  title?: string;
  initialPotType: PotType;
  loggingProps: { sourceUI: string };
  includeLockedCash: boolean;
  /** With them each pot ends in a way to convert its cash. */
  exchangeFundsScreenParams?: Omit<ExchangeFundsParams, 'potType'>;
};

export type ChangeCurrencyFlyoutProps = Common &
  (
    | { canChangePot: true; investPotCurrencyWalletsProps: PotWalletListSettings; spendingPotCurrencyWalletsProps: PotWalletListSettings }
    | ({ canChangePot: false } & WalletListSettings)
  );

/** Picks the wallet whose currency an amount is in. */
export const changeCurrencyFlyout = registerFlyout<ChangeCurrencyFlyoutProps>({
  id: 'changeCurrency',
  header: { getTitle: (_translate, { title }) => title },
  getLabel: (translate) => translate('UIControls.currencyNoColon'),
  content: lazy(() => import('./currencies/ChangeCurrencyFlyoutContent').then((module) => module.ChangeCurrencyFlyoutContent)),
  scrollable: false,
  onDidOpen: (props) =>
    AmplitudeLogger.logEvent('change-currency-open', {
      ...props.loggingProps,
      initialPot: props.initialPotType,
      canChangePot: props.canChangePot,
      ...(props.canChangePot
        ? {
            investPotAllowedCurrencies: props.investPotCurrencyWalletsProps.allowedCurrencies,
            spendingPotAllowedCurrencies: props.spendingPotCurrencyWalletsProps.allowedCurrencies,
          }
        : { allowedCurrencies: props.allowedCurrencies }),
    }),
});
