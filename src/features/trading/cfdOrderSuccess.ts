import { dispatch } from '@/core/centralStore/centralStore';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { localisationStore } from '@/core/l10n/localisationStore';
import { readMoment } from '@/core/util/calendarDate';
import { rateAppSlice } from '@/core/util/rateAppSlice';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import { formatInstrumentPrice, formatQuantity } from '@/features/instruments/instrumentFormatters';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getCashPpl, getCashRealisedResult } from '@/store/account/cash';
import { showNotificationBanner } from '@/store/customer/showNotificationBanner';
import { getCfdAccountAutomaticFuturesRollover, maybeFetchAndSetCfdAccountInfo } from './cfdAccountInfo';
import { canShowRoapAfterClosingPosition } from './place-order/canShowRoapAfterClosingPosition';

export type CfdTradeAction = 'create' | 'modify-increase-quantity' | 'modify-change-direction' | 'modify-reduce-quantity' | 'close';

/** What a trade did to a position; nothing when it is as it was. */
export function getModifyOrderAction(
  after: { quantity: number } | undefined,
  before: { quantity: number },
): Exclude<CfdTradeAction, 'create'> | undefined {
  if (!after?.quantity) return 'close';
  if (after.quantity * before.quantity < 0) return 'modify-change-direction';
  const change = Math.abs(after.quantity) - Math.abs(before.quantity);
  return change === 0 ? undefined : change > 0 ? 'modify-increase-quantity' : 'modify-reduce-quantity';
}

type Success = {
  ticker: string;
  /** Negative when it was sold. */
  quantity: number;
  /** Missing where the answer never came. */
  price?: number;
  ppl?: number;
  /** What closing it has brought, where that is known. */
  result?: string;
  showRateOurAppBanner: boolean;
  action: CfdTradeAction;
};

/** Who holds it from now on is told what becomes of it when the contract ends. */
const holdsOn: readonly CfdTradeAction[] = ['create', 'modify-increase-quantity', 'modify-change-direction'];

/** After "Sold", who has opened a position the other way believes that they are out. */
const closes: readonly CfdTradeAction[] = ['close', 'modify-reduce-quantity'];

/** What was traded is said in time, also when the rest isn't known by then. */
const ROLLOVER_PATIENCE = 2 * Time.SECOND;
/** So that it comes after the ticket has gone. */
const BANNER_DELAY = 500;

/** Says what was traded, over whatever the customer looks at by then. */
export async function openCfdOrderSuccessFlyout({
  ticker,
  quantity,
  price,
  ppl,
  result,
  showRateOurAppBanner,
  action,
}: Success): Promise<void> {
  const instrument = getInstrument(ticker);
  if (instrument?.category !== 'CFD') return;
  const session = getSessionStamp();
  const language = localisationStore.getState().currentTranslationLanguageCode;
  const expiry = readMoment(instrument.expiryDate);
  const isFuture = !!expiry && holdsOn.includes(action);
  // oxlint-disable-next-line house/answers-keep-press -- what was traded is told anywhere
  if (isFuture) await Promise.race([maybeFetchAndSetCfdAccountInfo({ errorHandling: 'none' }), delay(ROLLOVER_PATIENCE)]);
  const isRolledOver = isFuture ? getCfdAccountAutomaticFuturesRollover() : undefined;
  const isClosing = closes.includes(action);
  const key = `fake.order-confirmation.CFD.${isClosing ? (result && price ? 'close.result' : 'close') : getTradingDirectionFromNumber(quantity)}`;
  await delay(BANNER_DELAY);
  if (!isCurrentSession(session)) return;
  showNotificationBanner({
    avatar: { type: 'instrument', ticker },
    id: ticker,
    navigation: null,
    timestamp: ServerTime.now(),
    badge: 'notification_badge_type_check',
    important: true,
    localization: {
      key: !price ? `${key}.price-unknown` : isRolledOver === undefined ? key : `${key}.futures.rollover-${isRolledOver ? 'on' : 'off'}`,
      params: {
        quantity: formatQuantity(language, Math.abs(quantity), instrument.quantityPrecision),
        instrument: instrument.fullName,
        result: result ?? '',
        date: isFuture ? DateFormatters.localised['1 Jan 1970, 00:00'](language)(expiry) : '',
        price: price ? formatInstrumentPrice(instrument, price) : '',
      },
    },
  });
  if (showRateOurAppBanner && ppl !== undefined && canShowRoapAfterClosingPosition(ppl, getCashPpl(), getCashRealisedResult())) {
    dispatch(rateAppSlice.actions.showRoap({ source: 'position-close-manual' }));
  }
}
