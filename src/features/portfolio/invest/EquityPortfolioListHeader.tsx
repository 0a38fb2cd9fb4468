/*
 * Stacks what stands above the portfolio's sections: a support chat notice or a promotion, the
 * free shares tile, the chart with its figures, transfers and test reminders. Account type and
 * readiness decide which of them appear, and a detached layout gets wider gaps at the top. The
 * props are passed on to the chart, through which the screen learns of a selection in it.
 */
import { useIsDetached } from '@/core/layout/layoutContexts';
import { CoreView } from '@/core/ui/CoreView';
import { EquityPortfolioTabComplexInstrumentsAppropriatenessTests } from '@/features/account-setup/ComplexInstrumentsTestsReminder';
import { GetFreeSharesTile } from '@/features/promotions/GetFreeSharesTile';
import { Plug } from '@/features/promotions/Plug';
import { useGetChatWidgetData } from '@/features/support/chatWidgetData';
import { useIsSupportChatEnabled } from '@/features/support/supportChat';
import { SupportChatWidget } from '@/features/support/SupportChatWidget';
import { useAccountTradingType, useIsAccountReadyToTrade } from '@/store/customer/customer';
import { EquityPortfolioAllocationTreemapDataPrefetcher } from '../allocation/EquityPortfolioAllocationSection';
import { EquityPortfolioChartAndStats, type EquityPortfolioChartAndStatsProps } from '../value-chart/EquityPortfolioChartAndStats';
import { EquityPortfolioTabPortfolioTransfersList } from './EquityPortfolioTabPortfolioTransfersList';

/**
 * One constant serves both the search for a waiting conversation and the status shown, so the two
 * can't drift apart.
 */
const AWAITING = 'AWAITING_RESPONSE';

/** Above the sections of an invest or crypto account. */
export function EquityPortfolioListHeader(props: EquityPortfolioChartAndStatsProps) {
  const isDetached = useIsDetached();
  const isReadyToTrade = useIsAccountReadyToTrade();
  const isCrypto = useAccountTradingType() === 'CRYPTO';
  const isChatEnabled = useIsSupportChatEnabled();
  // A hook can't be called conditionally, so the switch lies in its argument: null while the chat
  // is off. As long as there is no data, the promotion takes the place of the chat notice.
  const { data: chats } = useGetChatWidgetData(isChatEnabled ? {} : null);
  // Shared by the chat notice and the promotion. The notice sets its horizontal margin after the
  // spread, so there 20 wins over 15.
  const margins = { marginHorizontal: 15, marginTop: isDetached ? 10 : 0, marginBottom: 10 };
  return (
    <CoreView backgroundColor="mainBackground">
      {chats?.conversations.some(({ status }) => status === AWAITING) ? (
        <SupportChatWidget conversationStatus={AWAITING} numberOfLines={2} {...margins} marginHorizontal={20} />
      ) : (
        <Plug id="portfolio-header" {...margins} />
      )}
      {!isCrypto && <GetFreeSharesTile marginHorizontal={20} marginTop={isDetached ? 20 : 10} marginBottom={1} />}
      {isReadyToTrade && <EquityPortfolioChartAndStats {...props} marginTop={isDetached ? 15 : 5} />}
      <EquityPortfolioTabPortfolioTransfersList showBottomThickSeparator />
      <EquityPortfolioTabComplexInstrumentsAppropriatenessTests />
      <EquityPortfolioAllocationTreemapDataPrefetcher />
    </CoreView>
  );
}
