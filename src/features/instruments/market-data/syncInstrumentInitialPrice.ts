import { syncQuoteExternal } from '@/core/socket/quotes';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time, delay } from '@/core/util/time';
import type { Instrument } from '../instrument';

/** Other work gets its turn in between. */
const AT_ONCE = 500;
/** By then there are prices of the market. */
const LISTING_HOURS = 7 * Time.HOUR;

/** On the day that it is listed, an instrument has its first price before anybody has traded it. */
export async function syncInstrumentInitialPrice({
  instruments,
}: {
  instruments: Readonly<Record<string, Pick<Instrument, 'ticker' | 'ipoTime' | 'initialPrice'>>>;
}): Promise<void> {
  let count = 0;
  for (const instrument of Object.values(instruments)) {
    if (count > 0 && count % AT_ONCE === 0) await delay(0);
    count++;
    const { ticker, initialPrice, ipoTime } = instrument;
    const timestamp = readMoment(ipoTime)?.getTime();
    if (timestamp !== undefined && initialPrice !== undefined && timestamp + LISTING_HOURS > ServerTime.now()) {
      syncQuoteExternal({ ticker, buy: initialPrice, sell: initialPrice, session: 'regular', timestamp });
    }
  }
}
