/*
 * Picks what a tab of the ticket shows, by the tab's key. Each tab's content reads the store or
 * gets its props from here, and nothing is drawn while the store has no ticket.
 */
import { CfdPositionHistoryTabScreen } from '@/features/history/CfdPositionHistoryTabScreen';
import { CfdTradeModifyPositionProfitLoss } from '../positions/CfdTradeModifyPositionProfitLoss';
import { CfdTradeModifyPositionQuantity } from '../positions/CfdTradeModifyPositionQuantity';
import { CfdTradePositionInfo } from '../positions/CfdTradePositionInfo';
import type { CfdTradeTab } from './cfdTicket';
import { CfdTradeMarket } from './CfdTradeMarket';
import type { CfdTradeScreenParams } from './cfdTradeScreen';
import { useCfdTradeExistingOpenPositionId, useCfdTradeTicker } from './cfdTradeStore';

/**
 * CfdTradeScreenContent gives TicketTab the name made here, and the scene gets the same one, so
 * both have to call this. INFO gives cfd-trade-footer-INFO.
 */
export const getFooterPortalName = (tab: CfdTradeTab): string => `cfd-trade-footer-${tab}`;

type Props = { route: { key: CfdTradeTab }; params: Pick<CfdTradeScreenParams, 'takeProfitPrice' | 'stopLossPrice'> };

function PositionHistory() {
  const ticker = useCfdTradeTicker();
  const positionId = useCfdTradeExistingOpenPositionId();
  // The history is of one position, so it needs the position's id as well as the ticker.
  if (!ticker || !positionId) return null;
  return <CfdPositionHistoryTabScreen ticker={ticker} positionId={positionId} isShowingMigratedAccountData={false} />;
}

/** One tab of the ticket. */
export function Scene({ route: { key }, params: { takeProfitPrice, stopLossPrice } }: Props) {
  const hasTicket = useCfdTradeTicker() !== undefined;
  const footerPortalName = getFooterPortalName(key);
  const scene = { footerPortalName, takeProfitPrice, stopLossPrice };
  if (!hasTicket) return null;
  // There is no default: a tab that is added to CfdTradeTab needs a case here, too.
  switch (key) {
    case 'ORDER':
      return <CfdTradeMarket {...scene} />;
    case 'MODIFY-POSITION':
      return <CfdTradeModifyPositionQuantity footerPortalName={footerPortalName} />;
    case 'MODIFY-PROFIT-LOSS':
      return <CfdTradeModifyPositionProfitLoss {...scene} />;
    case 'INFO':
      return <CfdTradePositionInfo />;
    case 'HISTORY':
      return <PositionHistory />;
  }
}
