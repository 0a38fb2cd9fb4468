/*
 * Sends an exchange and finds out what became of it, even where no answer came or the app ended
 * meanwhile. Balances are read first and kept with the exchange in `sentExchanges`, and only then
 * is it sent. A missing answer is settled by comparing fresh balances with the kept ones, and an
 * exchange left from an earlier run is settled in the same way, then told by an alert. Both ways
 * go through `sentExchanges.makeAlone`, whose session stamp is checked again after waits, as the
 * account may have changed meanwhile.
 */
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { findOutcome } from '@/core/api/findOutcome';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import type { PotType, WalletsByCurrency } from '@/core/schemas/wallets';
import { showAlert } from '@/core/ui/components/alerts';
import { round } from '@/core/util/rounding';
import { type SessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { describeExchange } from './describeExchange';
import { type ExchangeSide, useExchangeFunds } from './exchangeEndpoints';
import { sentExchanges } from './sentExchanges';
import { getWalletBalance } from './wallets';
import { useGetWalletsEndpoint } from './walletsEndpoint';

export type Exchange = {
  potType: PotType;
  fromCurrency: string;
  toCurrency: string;
  /** As they were shown. */
  fromAmount: number;
  toAmount: number;
  /** Which of them the customer chose; the other may move with the rate. */
  side: ExchangeSide;
};

/** How far the rate may have moved meanwhile. */
const TOLERANCE = 0.01;
/**
 * Allows one per cent of the expected amount, but no less than 0.01. With 250 expected, 248 passes
 * and 247 doesn't; with 0.50 the share would be only 0.005, so the floor of 0.01 counts.
 */
const isNear = (amount: number, expected: number) => Math.abs(amount - expected) <= Math.max(0.01, expected * TOLERANCE);

type Booked = Pick<Exchange, 'fromAmount' | 'toAmount'>;
/** "unknown" is what the balances don't tell either. What was booked is missing where they don't. */
export type ExchangeOutcome = { state: 'done'; booked?: Booked } | { state: 'refused' | 'not-done' | 'unknown' };

/**
 * A cached answer won't do: balances from before the exchange would look as if nothing had been
 * booked.
 */
const readWallets = ({ fromCurrency, toCurrency }: Exchange) =>
  useGetWalletsEndpoint.execute({ query: { currencyCodes: [fromCurrency, toCurrency] } }, { staleAfterMs: 0 });

/** By the balances, unless these have changed for other reasons too. False where they are as they were. */
async function readBooked(exchange: Exchange, before: WalletsByCurrency): Promise<Booked | false | undefined> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount } = exchange;
  const now = await readWallets(exchange);
  // A failed reading proves nothing, so it gives undefined and not false, which stands for
  // unchanged balances.
  if (!now.ok) return undefined;
  const getBalance = (wallets: WalletsByCurrency, code: string) => {
    const wallet = wallets[code];
    // A currency without a wallet counts as 0, so a wallet that appears with the exchange shows
    // its whole balance as gain.
    return wallet ? getWalletBalance(wallet, potType) : 0;
  };
  // Without rounding, 100.1 - 100 leaves 0.0999999…, and the comparison with 0 below could miss
  // unchanged balances.
  const getGain = (code: string) => round(getBalance(now.data, code) - getBalance(before, code), 2);
  // The sold side loses, so its gain is negated: balances that move by -100 and +117 give 100 and
  // 117.
  const booked = { fromAmount: -getGain(fromCurrency), toAmount: getGain(toCurrency) };
  if (booked.fromAmount === 0 && booked.toAmount === 0) return false;
  // Both sides must fit. If 50 of the sold currency came in meanwhile, a sale of 100 looks like
  // one of 50, and the answer is undefined.
  return isNear(booked.fromAmount, fromAmount) && isNear(booked.toAmount, toAmount) ? booked : undefined;
}

export const { useIsUnderWay: useIsExchangeUnderWay } = sentExchanges;

/** Sends it once. Without an answer the balances tell what became of it. */
export const exchangeFunds = (exchange: Exchange): Promise<ExchangeOutcome | undefined> =>
  sentExchanges.makeAlone((session) => send(exchange, session));

/** Tells what became of an exchange that was on its way when the app ended. */
export const settleEarlierExchange = (): Promise<void> =>
  sentExchanges.makeAlone(async (session, tellLater) => {
    const sent = sentExchanges.getEarlier();
    if (!sent) return;
    const outcome = await findExchange(sent, sent.before, session);
    // The alerts below name amounts, which a customer who has logged in since mustn't see.
    if (!isCurrentCustomer(session)) return;
    // Another account's balances don't tell.
    if (outcome.state === 'unknown' && !isCurrentSession(session)) return tellLater();
    const { fromCurrency, toCurrency } = sent;
    if (outcome.state === 'done') {
      // The amounts that were shown stand in where the balances prove the exchange but not its
      // figures.
      const { fromAmount, toAmount } = outcome.booked ?? sent;
      const converted = {
        convertedFrom: { amount: fromAmount, currency: fromCurrency },
        convertedTo: { amount: toAmount, currency: toCurrency },
      };
      return showAlert({
        title: translate('UIControls.success'),
        message: describeExchange(converted, getCurrentTranslationLanguageCode(), translate),
      });
    }
    const format = NumberFormatters.localised.currency['precision-2'](getCurrentTranslationLanguageCode(), fromCurrency);
    const amount = format(sent.fromAmount);
    if (outcome.state === 'not-done') {
      showAlert({
        title: translate('payments.exchange-funds.not-converted', { amount }),
        message: translate('spending-pots.move-cash.try-again'),
      });
    } else {
      showAlert({ title: translate('payments.exchange-funds.unknown', { amount }), message: translate('Error.noAnswer.check') });
    }
  });

async function findExchange(exchange: Exchange, before: WalletsByCurrency, session: SessionStamp): Promise<ExchangeOutcome> {
  let booked: Booked | false | undefined;
  const readOutcome = async () => {
    booked = await readBooked(exchange, before);
    // Turns booked amounts into true and leaves false and undefined as they are; the amounts
    // themselves stay in the outer variable.
    return booked && true;
  };
  const state = await findOutcome(readOutcome, { session });
  // Also after an unclear outcome, since the money may have moved all the same.
  if (isCurrentSession(session)) noteMovedMoney({ currencies: [exchange.fromCurrency, exchange.toCurrency] });
  return state === 'done' ? { state, booked: booked || undefined } : { state };
}

async function send(exchange: Exchange, session: SessionStamp): Promise<ExchangeOutcome> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount, side } = exchange;
  // What it is told from when no answer comes: those on display may be older than the last exchange.
  const wallets = await readWallets(exchange);
  if (!wallets.ok || !isCurrentSession(session)) return { state: 'not-done' };
  const before = wallets.data;
  // Must be finished before the request goes out: if the app ends in between, the next run needs
  // the exchange and its earlier balances.
  await sentExchanges.remember(session, { ...exchange, before });
  // Nothing has been sent up to here, so 'not-done' is certain.
  if (!isCurrentSession(session)) return { state: 'not-done' };
  // Only the chosen amount goes out, and the other follows from the rate: a sale of 100 sends
  // `fromAmount` 100 and no `toAmount`.
  const amount = side === 'from' ? { fromAmount } : { toAmount };
  const result = await useExchangeFunds.execute({ path: { potType }, body: { fromCurrency, toCurrency, ...amount } });
  // The answer alone settles the state; the balances only add the real amounts, and a reading that
  // gives false or undefined just leaves them out.
  if (result.ok) return { state: 'done', booked: (isCurrentSession(session) && (await readBooked(exchange, before))) || undefined };
  if (!isOutcomeUnknown(result.error)) {
    if (isCurrentCustomer(session)) result.error.handle();
    return { state: 'refused' };
  }
  const outcome = await findExchange(exchange, before, session);
  // The error is shown only if the balances didn't settle the matter; otherwise the outcome speaks
  // for itself.
  if (outcome.state === 'unknown' && isCurrentCustomer(session)) result.error.handle();
  return outcome;
}
