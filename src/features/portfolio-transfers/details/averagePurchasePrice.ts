/*
 * Checks an average purchase price against the lowest and highest price of its instrument. The
 * hook requests the limits early, and its validate asks for them again, waits, and passes them to
 * validateAveragePurchasePrice, which shows the alert itself and answers with a boolean. Callers
 * need just stop on false.
 */
import { useEffect, useRef, useState } from 'react';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { useEventCallback } from '@/core/util/hooks';
import type { Instrument } from '@/features/instruments/instrument';
import { extractInstrumentCurrency, extractInstrumentPricePrecision } from '@/features/instruments/instrumentFacts';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useGetAveragePurchasePriceLimits } from '../incomingTransferEndpoints';
import type { AveragePriceLimits } from '../transferRecords';

/** Nobody can have paid more or less than the instrument has ever cost. Says so, if it is. */
export function validateAveragePurchasePrice(
  price: number,
  limits: AveragePriceLimits | null | undefined,
  instrument: Instrument | undefined,
): boolean {
  // Limits can come in a form without lifeTimeLow; then there is nothing to compare with.
  if (!limits || !('lifeTimeLow' in limits)) return true;
  const { lifeTimeLow: low, lifetimeHigh: high } = limits;
  // Both ends count as inside: with limits of 1.25 and 90, a price of 1.25 passes and 1.24 brings
  // up the alert.
  if (price >= low && price <= high) return true;
  const currency = instrument && extractInstrumentCurrency(instrument);
  const precision = instrument ? extractInstrumentPricePrecision(instrument) : 2;
  // With all their decimals: a limit that was rounded wouldn't pass itself.
  const format = NumberFormatters.localised.currency['range-precision'](getCurrentTranslationLanguageCode(), currency, precision, 10);
  showAlert({ title: translate('portfolio-transfer.error.average-price-limits', { low: format(low), high: format(high) }) });
  return false;
}

/** What can't be checked passes. */
export function useAveragePurchasePriceValidations(ticker: string | undefined) {
  const [isLoading, setIsLoading] = useState(false);
  // Asked for as soon as the ticker is known, so that the limits may be there before the customer
  // saves.
  useEffect(() => {
    if (ticker) void useGetAveragePurchasePriceLimits.execute({ query: { ticker } });
  }, [ticker]);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Keeps a timer that is still waiting from setting state after the screen has gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  const validate = useEventCallback(async (price: number): Promise<boolean> => {
    if (!ticker) return true;
    // Limits that are here already are checked without a sign of it.
    timer.current = setTimeout(() => setIsLoading(true));
    const limits = await useGetAveragePurchasePriceLimits.execute({ query: { ticker } });
    // A promise that is already settled continues before the timeout can fire, so clearing it here
    // means isLoading was never set. Left running, it would turn isLoading on after the check had
    // ended.
    clearTimeout(timer.current);
    setIsLoading(false);
    // The instrument is read after the wait, so one that reached the store in the meantime is used
    // for the alert's currency and precision.
    return !limits.ok || validateAveragePurchasePrice(price, limits.data, getInstrument(ticker));
  });
  return { isLoading, validate };
}
