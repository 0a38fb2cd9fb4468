import { useCallback, useContext } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { CfdHistoryCurrencyContext, useConvertingFormatter } from '@/core/l10n/useBgnEurConversion';
import type { Instrument } from '@/features/instruments/instrument';

type FormatMaybe = (value: number | undefined) => string | undefined;

/** Some figures come as texts: of one that is none nobody learns a wrong amount. */
const useReadable = (format: (value: number) => string): FormatMaybe =>
  useCallback((value) => (value === undefined ? undefined : Number.isNaN(value) ? '-' : format(value)), [format]);

/** Signed, in the currency of the history; `currency` is that of a record which names its own. */
export function useSignedAmountFormatter(currency?: string): FormatMaybe {
  const historyCurrency = useContext(CfdHistoryCurrencyContext);
  return useReadable(useConvertingFormatter(currency ?? historyCurrency, 'precision-2', ['exceptZero']));
}

/** What was bought or sold for a sum. */
export function useSizeFormatter(currency?: string): FormatMaybe {
  const historyCurrency = useContext(CfdHistoryCurrencyContext);
  return useReadable(useConvertingFormatter(currency ?? historyCurrency, 'precision-2', []));
}

/** Without the currency, which stands on the instrument's own page. */
export function usePlainPriceFormatter(instrument: Instrument | undefined): FormatMaybe {
  const precision = instrument?.digitsPrecision;
  return useReadable(useNumberFormatter('range-precision', precision ?? 0, precision ?? 5));
}
