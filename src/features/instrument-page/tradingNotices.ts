import { z } from 'zod';
import { onDoubt } from '@/core/api/queryCache';
import { createRoomClient } from '@/core/socket/createRoomClient';
import { emitOnePerKey } from '@/core/socket/joinProtocols';

export const TradingNoticeSchema = z.object({
  id: z.number(),
  ticker: z.string(),
  /** May hold {placeholders} for `params`. */
  content: z.string(),
  link: z.string().optional(),
  params: z.record(z.string(), z.string()).optional(),
});
export type TradingNotice = z.infer<typeof TradingNoticeSchema>;

export const TradingNoticeSyncEventSchema = z.object({ ticker: z.string(), notices: z.array(TradingNoticeSchema) });
export const TradingNoticeEventActionSchema = z.enum(['CREATED', 'DELETED', 'MODIFIED']);
export const TradingNoticeUpdateEventSchema = z.object({ action: TradingNoticeEventActionSchema, notice: TradingNoticeSchema });

/** What the service has to say about trading in an instrument. */
export const tradingNoticesWsClient = createRoomClient({
  events: { incoming: { 'tn-sync': { schema: TradingNoticeSyncEventSchema }, tn: { schema: TradingNoticeUpdateEventSchema } } },
  room: {
    prefix: '/TN',
    emitJoinOrLeave: emitOnePerKey,
    extractSuffixFromEventData: ({ payload }) => ('ticker' in payload ? payload.ticker : payload.notice.ticker),
  },
});

/** Called once at start-up: a single change goes into the list of its ticker, new ones first. */
export function startMergingTradingNotices(): void {
  // The customer may have chosen another language.
  onDoubt(tradingNoticesWsClient.refreshRoom);
  tradingNoticesWsClient.subscribe('tn', ({ payload: { action, notice } }) => {
    const { ticker, id } = notice;
    const known = tradingNoticesWsClient.getEventData('tn-sync', ticker)?.payload.notices;
    if (!known && action === 'DELETED') return;
    const isKnown = known?.some((each) => each.id === id);
    const notices =
      action === 'DELETED'
        ? known!.filter((each) => each.id !== id)
        : isKnown
          ? known!.map((each) => (each.id === id ? notice : each))
          : [notice, ...(known ?? [])];
    tradingNoticesWsClient.setEventData('tn-sync', { ticker, notices });
  });
}

/** Nothing until the service has answered. */
export const useTradingNoticesForTicker = (ticker: string): TradingNotice[] | undefined =>
  tradingNoticesWsClient.useEventData('tn-sync', ticker)?.payload.notices;
