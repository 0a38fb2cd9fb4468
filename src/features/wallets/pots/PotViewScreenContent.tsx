import { useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsDeferredModalRenderReady } from '@/core/layout/deferredRender';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import type { PotType } from '@/core/schemas/wallets';
import { NoticeTile } from '@/core/ui/components/NoticeTile';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TabView } from '@/core/ui/tabView/TabView';
import { spendingPotsTransfersHistoryScreen } from '@/features/cards/spendingPotsTransfersScreens';
import { useEquityFreeForStocks } from '@/store/account/cash';
import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { useAccountCurrencyCode, useAccountType, useIsAccountReadyToTrade } from '@/store/customer/customer';
import { CurrencyWallets } from '../currencies/CurrencyWallets';
import { useHasEverHadCard } from '../hadCard';
import { useShowFundsNegativeBalanceInfo } from '../negativeBalance';
import { PotActionButtons } from '../pots';
import { type PotViewParams, useWalletsListActions } from '../potScreens';
import { NoSpendingPotsTransfers, SpendingPotsTransferHistoryItem } from '../SpendingPotsTransferHistoryItem';
import { useGetSpendingPotsTransfers } from '../spendingPotsTransfers';
import { TransactionsSectionSkeleton } from '../TransactionSkeletons';
import { useCurrenciesWithBalance, useSortedWalletCurrenciesWithPotNegativeBalance } from '../walletHooks';
import { PotSelectorTabBar, PotTabViewRoutes } from './potTabs';

const sourceUI = 'pot-view';

export function PotViewScreenContent({ initialPotType = 'invest' }: PotViewParams) {
  const { isCardFeatureEnabled } = useCardsFeatureFlags();
  const paddingBottom = getFooterBottomOffset(useContainerSafeAreaInsets());
  return (
    <CoreScrollView contentContainerStyle={{ paddingBottom }} testID="currency-scroll-view">
      {isCardFeatureEnabled ? <PotTabs initialPotType={initialPotType} /> : <IneligibleForPotsView />}
    </CoreScrollView>
  );
}

function PotTabs({ initialPotType }: { initialPotType: PotType }) {
  const [activeIndex, setActiveIndex] = useState(() =>
    Math.max(
      0,
      PotTabViewRoutes.findIndex(({ key }) => key === initialPotType),
    ),
  );
  const hasHadCard = useHasEverHadCard();
  const isReady = useIsAfterInitialInteractions();
  const change = (index: number) => {
    AmplitudeLogger.logEvent(`pot-view-${PotTabViewRoutes[index]!.key}-tab-selected`);
    setActiveIndex(index);
  };
  return (
    <TabView
      routes={PotTabViewRoutes}
      activeRouteIndex={activeIndex}
      onRouteIndexChange={change}
      RouteComponent={PotTab}
      tabBar="custom"
      TabBarComponent={PotSelectorTabBar}
      disableSwiping={!hasHadCard}
      lazy={!isReady}
    />
  );
}

const PotTab = ({ route: { key: pot } }: { route: { key: PotType } }) => (
  <CoreView paddingTop={20} gap={20}>
    <PotActionButtons
      buttons={pot === 'invest' ? ['deposit', 'move-cash', 'withdraw', 'convert'] : ['move-cash', 'convert']}
      sourceUI={sourceUI}
      potType={pot}
    />
    <NegativeBalanceNotice pot={pot} />
    <CurrenciesSection pot={pot} />
    <HistorySection pot={pot} />
  </CoreView>
);

/** For whoever can't have a card: all of the cash is there to invest. */
function IneligibleForPotsView() {
  const isLive = useAccountType() !== 'DEMO';
  return (
    <CoreView gap={20}>
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>
        <CurrencyAmount.ExtraLarge value={useEquityFreeForStocks()} currency={useAccountCurrencyCode()} precision={2} />
      </CoreView>
      {isLive && <PotActionButtons buttons={['deposit', 'withdraw', 'convert']} sourceUI={sourceUI} potType="invest" />}
      <CurrenciesSection pot="invest" />
    </CoreView>
  );
}

function NegativeBalanceNotice({ pot }: { pot: PotType }) {
  const t = useTranslate();
  const currencies = useSortedWalletCurrenciesWithPotNegativeBalance(pot);
  const showInfo = useShowFundsNegativeBalanceInfo(pot);
  if (currencies.length === 0) return null;
  const key = `spending-pots.${pot}.negative-balance-notice` as const;
  const values = { currency: currencies.join(', ') };
  return (
    <NoticeTile
      description={(currencies.length === 1 ? t(key, values) : t(`${key}.multiple`, values)) ?? ''}
      onReadMorePress={showInfo}
      marginHorizontal={DefaultScrollViewPadding}
    />
  );
}

/** With more than these, the empty ones wait behind a row. */
const MOST_CURRENCIES = 3;

function CurrenciesSection({ pot }: { pot: PotType }) {
  const t = useTranslate();
  const accountCurrency = useAccountCurrencyCode() ?? '';
  const withBalance = useCurrenciesWithBalance(pot);
  const currencies = withBalance.includes(accountCurrency) ? withBalance : [...withBalance, accountCurrency];
  const { onWalletPress, onExchangeFundsPress, isExchangeFundsLoading } = useWalletsListActions({ sourceUI, pot });
  const isLong = currencies.length > MOST_CURRENCIES;
  return (
    <CoreView>
      <GroupHeader title={t('search.folder.label.currencies')} />
      <CurrencyWallets
        fetchingEnabled
        shouldShowApy
        includeLockedCash
        potType={pot}
        sourceUI={sourceUI}
        syncExpandedStateKey="pot-view"
        allowedCurrencies={isLong ? currencies : undefined}
        otherCurrenciesStrategy={isLong ? 'collapse' : 'hide'}
        onWalletSelect={({ currencyCode }) => onWalletPress(currencyCode)}
      />
      <CoreButton.SecondarySmall
        text={t('label.convert')}
        icon="convert-orientation-horizontal"
        iconSize={24}
        loading={isExchangeFundsLoading}
        onPress={onExchangeFundsPress}
        alignSelf="center"
        marginTop={10}
        testID="convert-funds-button"
      />
    </CoreView>
  );
}

const NEWEST = 3;

/** The latest transfers between the pots: both tabs show the same. */
function HistorySection({ pot }: { pot: PotType }) {
  const t = useTranslate();
  const isReady = useIsDeferredModalRenderReady();
  const isReadyToTrade = useIsAccountReadyToTrade();
  const { data, error, isLoadingFirstPage, refresh } = useGetSpendingPotsTransfers(isReady && isReadyToTrade ? { query: {} } : null, {
    keepPreviousPayloadData: true,
    select: (transfers) => transfers.slice(0, NEWEST),
  });
  const viewAll = spendingPotsTransfersHistoryScreen.useOpen();
  if (!isReady) return null;
  const hasFailed = !!error && !data;
  return (
    <CoreView>
      <GroupHeader
        title={t('spending-pots.pot-transfers-history') ?? ''}
        {...(data?.length && {
          RightButtonComponent: CoreButton.TextMedium,
          rightButtonText: t('UIcontrols.viewAll'),
          onRightButtonPress: viewAll,
          rightButtonTestID: `${pot}-pot-view-all-transfers`,
        })}
      />
      <CoreAnimations.FadeInOut condition={hasFailed || !isLoadingFirstPage} FalseComponent={TransfersSkeleton}>
        {hasFailed ? (
          <Retry flex="unset" paddingVertical={DefaultScrollViewPadding} onRetry={refresh} isLoading={isLoadingFirstPage} />
        ) : data?.length ? (
          data.map((transfer) => <SpendingPotsTransferHistoryItem key={transfer.id} transfer={transfer} />)
        ) : (
          <NoSpendingPotsTransfers />
        )}
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}

const TransfersSkeleton = () => (
  <CoreView marginHorizontal={DefaultScrollViewPadding}>
    <TransactionsSectionSkeleton numberOfTransactions={NEWEST} />
  </CoreView>
);
