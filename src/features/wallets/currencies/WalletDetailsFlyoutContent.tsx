import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { spendingPotsMoveCashScreen } from '@/features/cards/spendingPotsMoveCashScreen';
import { useFreeFunds } from '@/store/account/cash';
import { isTradingTypeCfd, useAccountTradingType, useAccountType } from '@/store/customer/customer';
import { useIsInterestOffered } from '../interestRules';
import type { WalletDetails } from '../potScreens';
import { getWalletBalance } from '../wallets';
import { getWallet } from '../walletsSlice';
import { useDescribeInterest } from './useDescribeInterest';
import { useWalletActions } from './useWalletActions';

/** What one currency holds, and what can be done with it. */
export function WalletDetailsFlyoutContent({ sourceUI, walletCurrencyCode, potType, close }: FlyoutContentProps<WalletDetails>) {
  const t = useTranslate();
  const wallet = useReduxState((state: Parameters<typeof getWallet>[0]) => getWallet(state, walletCurrencyCode));
  // Accounts without wallets hold cash in their own currency alone.
  const freeFunds = useFreeFunds(isTradingTypeCfd(useAccountTradingType()));
  const balance = wallet ? getWalletBalance(wallet, potType) : freeFunds;
  const isOffered = useIsInterestOffered();
  const hasInterest = useAccountType() !== 'DEMO' && isOffered;
  const describeInterest = useDescribeInterest();
  const actions = useWalletActions({ sourceUI, walletCurrencyCode, potType });
  const thenClose = (action: () => Promise<unknown>) => async () => {
    await action();
    close();
  };
  return (
    <CoreView marginBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreView paddingHorizontal={DefaultScrollViewPadding} marginBottom={10}>
        <CurrencyAmount.Large value={balance} currency={walletCurrencyCode} precision={2} testID="wallet-balance" />
      </CoreView>
      {actions.canDepositToWallet && potType === 'invest' && (
        <ListItem.RightArrow
          title={t('UIControls.depositNoColon')}
          leftIcon="actions-utilities-stepper-plus"
          loading={actions.isDepositFundsLoading}
          onPress={thenClose(actions.onDepositFundsPress)}
          bottomSeparator
        />
      )}
      {potType === 'spending' && (
        <ListItem.RightArrow
          title={t('label.move-cash')}
          leftIcon="convert-orientation-vertical"
          onPress={thenClose(() =>
            spendingPotsMoveCashScreen.open({ fromPot: potType, currencyCode: walletCurrencyCode, sourceUI: 'wallet-details' }),
          )}
          bottomSeparator
          testID="wallet-move-cash-button"
        />
      )}
      {actions.shouldShowExchangeFunds && (
        <ListItem.RightArrow
          title={t('label.convert')}
          leftIcon="convert-orientation-horizontal"
          loading={actions.isExchangeFundsLoading}
          onPress={thenClose(actions.onExchangeFundsPress)}
          bottomSeparator={hasInterest}
          testID="wallet-convert-button"
        />
      )}
      {hasInterest && (
        <ListItem.RightArrow
          title={t('label.interest-on-cash')}
          leftIcon="earn-interest-tab-fill-no"
          description={describeInterest(walletCurrencyCode, balance)}
          onPress={thenClose(actions.onInterestPress)}
          testID="wallet-interest-button"
        />
      )}
    </CoreView>
  );
}
