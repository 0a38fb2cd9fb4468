import { getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { localisationStore } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { isToday } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import type { ExchangesRoot } from './exchangesSlice';
import type { Instrument } from './instrument';
import { getInstrument } from './instrumentsStore';
import { getOpenTimeForClosedExchangeByInstrument } from './marketStatus';

function describeOpening(opensAt: number | undefined): string | undefined {
  if (opensAt === undefined) return undefined;
  const time = DateFormatters.localised['00:00'](localisationStore.getState().currentTranslationLanguageCode, true)(opensAt);
  if (!isToday(opensAt)) {
    return translate('InstrumentTrade.marketClosed.pendingOrderNextDays', { time, marketOpensAt: String(opensAt) });
  }
  const minutes = Math.max(0, Math.floor((opensAt - ServerTime.now()) / Time.MINUTE));
  return translate('Tooltip.marketClosed.pendingOrderToday', {
    time,
    hours: String(Math.floor(minutes / 60)),
    minutes: String(minutes % 60),
  });
}

/** When the instrument's closed exchange opens again, in the customer's language. */
export const getMarketClosedMessage = (ticker: string): string | undefined =>
  describeOpening(getReduxState((state: ExchangesRoot) => getOpenTimeForClosedExchangeByInstrument(state, getInstrument(ticker))));

/** The same for display. Its markup is read; it counts down, so draw it again every minute. */
export function useMarketClosedDescription(instrument: Instrument | null | undefined): string | undefined {
  // Follows the language.
  useTranslate();
  return describeOpening(useReduxState((state: ExchangesRoot) => getOpenTimeForClosedExchangeByInstrument(state, instrument)));
}
