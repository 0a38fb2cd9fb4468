import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOnce, useValueDidUpdate } from '@/core/util/hooks';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { CashIsaHomePortfolioTransfersList } from '@/features/portfolio-transfers/CashIsaHomePortfolioTransfersList';
import { Plug } from '@/features/promotions/Plug';
import { useGetInterestMonthlyDistributionEnabled } from '@/features/wallets/interestEndpoints';
import { useAccountReadyToTradeOrigin, useIsAccountReadyToTrade } from '@/store/customer/customer';
import { CashIsaChart } from './CashIsaChart';
import { CashIsaTotalValue, DailyStats, InterestRate, MonthlyStats } from './CashIsaFigures';
import { CashIsaHomeScreenWithdrawalsSection, CashIsaReplaceableFundsSection, CashIsaTaxYearAllowanceSection } from './CashIsaSections';
import { CashIsaStocksIsaPromo } from './CashIsaStocksIsaPromo';

/** From here on the figures stand beside the total. */
const WIDE = 560;

/** What a cash ISA holds and earns, and what may still go in. */
export function CashIsaHome() {
  const translate = useTranslate();
  const scrollView = useRef<ScrollViewInstance>(null);
  const isWide = useContainerDimensions().width >= WIDE;
  const { start, isLoading } = useStartDepositFlow();
  const { data: allowance } = useGetIsaAllowance({});
  const { data: isMonthly } = useGetInterestMonthlyDistributionEnabled({});
  const isReadyToTrade = useIsAccountReadyToTrade();
  const wasReadyAtFirst = useOnce(isReadyToTrade);
  // An account that has become ready just now has no past to draw.
  const hasChart = useAccountReadyToTradeOrigin() === 'login' || wasReadyAtFirst;
  useValueDidUpdate(isReadyToTrade, () => scrollView.current?.scrollTo({ y: 0, animated: true }));
  const stats = isMonthly ? <MonthlyStats isBeside={isWide} /> : <DailyStats isBeside={isWide} />;
  return (
    <CoreScrollView
      ref={scrollView}
      testID="cash-isa-home"
      bottomActionsProps={
        allowance?.totalAccountRemaining.CASH_ISA
          ? {
              primaryButton: {
                text: translate('UIControls.refund'),
                loading: isLoading,
                onPress: () => void start({ sourceUI: 'cash-isa-home' }),
                testID: 'deposit-funds-button',
              },
            }
          : undefined
      }
    >
      <CoreView {...(isWide && { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'space-between' })}>
        <CashIsaTotalValue />
        {isWide && isReadyToTrade && stats}
      </CoreView>
      <CoreAnimations.Collapsible collapsed={!isReadyToTrade}>
        {!isWide && stats}
        {hasChart && <CashIsaChart />}
        {isMonthly && <InterestRate />}
      </CoreAnimations.Collapsible>
      <Plug id="cash-isa-home" marginHorizontal={DefaultScrollViewPadding} marginTop={20} />
      <CashIsaHomePortfolioTransfersList />
      <CashIsaHomeScreenWithdrawalsSection />
      <CashIsaTaxYearAllowanceSection />
      <CashIsaReplaceableFundsSection />
      <CashIsaStocksIsaPromo />
    </CoreScrollView>
  );
}
