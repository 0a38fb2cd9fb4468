import type { Quote } from '@/core/socket/quotes';
import { readMoment } from '@/core/util/calendarDate';
import type { Instrument } from '@/features/instruments/instrument';

/** The price at which it will be listed, before anybody has traded it. */
export const isIpoQuote = (quote: Quote | null | undefined, { ipoTime, initialPrice }: Instrument): boolean =>
  !!quote && !!ipoTime && quote.buy === initialPrice && quote.sell === initialPrice && quote.timestamp === readMoment(ipoTime)?.getTime();
