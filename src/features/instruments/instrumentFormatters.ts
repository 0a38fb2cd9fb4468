import { useCallback } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { type FormatNumber, NumberFormatters } from '@/core/l10n/numberFormatters';
import type { SignDisplay } from '@/core/l10n/platformNumberFormatter';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { Instrument } from './instrument';
import { extractInstrumentQuantityType, getInstrumentUnitLocalizationKey } from './instrumentFacts';

type MaybeInstrument = Instrument | null | undefined;

/** As many decimals as an order of any instrument has. */
const MOST_DECIMALS = 10;

/** With the decimals that it has, `precision` at most. */
export const formatQuantity = (languageCode: string, quantity: number, precision = MOST_DECIMALS, sign?: SignDisplay): string =>
  NumberFormatters.localised.number['max-precision'](languageCode, precision, sign)(quantity);

/** In the instrument's currency, with the decimals of its prices. */
export const useInstrumentPriceFormatter = (instrument: MaybeInstrument): FormatNumber => {
  const precision = instrument?.digitsPrecision;
  return useCurrencyFormatter('range-precision', instrument?.currency, precision ?? 0, precision ?? MOST_DECIMALS);
};

/** The same for messages. */
export function formatInstrumentPrice(instrument: MaybeInstrument, price: number): string {
  const precision = instrument?.digitsPrecision;
  const build = NumberFormatters.localised.currency['range-precision'];
  return build(getCurrentTranslationLanguageCode(), instrument?.currency, precision ?? 0, precision ?? MOST_DECIMALS)(price);
}

export function useInstrumentQuantityFormatter(instrument: MaybeInstrument, { sign }: { sign?: SignDisplay } = {}): FormatNumber {
  const languageCode = useTranslationLanguageCode();
  const precision = instrument?.quantityPrecision;
  return useCallback((quantity) => formatQuantity(languageCode, quantity, precision, sign), [languageCode, precision, sign]);
}

/** "1 share", "2.5 shares"; just the number where the app knows no word for it. */
export function useInstrumentQuantityWithUnitsFormatter(instrument: MaybeInstrument, options?: { sign?: SignDisplay }): FormatNumber {
  const format = useInstrumentQuantityFormatter(instrument, options);
  const translate = useTranslate();
  return useCallback(
    (quantity) =>
      instrument && extractInstrumentQuantityType(instrument)
        ? `${format(quantity)} ${translate(getInstrumentUnitLocalizationKey(instrument, quantity))}`
        : format(quantity),
    [format, translate, instrument],
  );
}

/** "0.75 NOVA", for coins. */
export function useInstrumentQuantityWithShortNameFormatter(instrument: MaybeInstrument): FormatNumber {
  const format = useInstrumentQuantityFormatter(instrument);
  const name = instrument?.shortName;
  return useCallback((quantity) => (name ? `${format(quantity)} ${name}` : format(quantity)), [format, name]);
}

/** Coins by their name, all else by its unit. */
export function useInstrumentCategoryBasedQuantityFormatter(instrument: MaybeInstrument, options?: { sign?: SignDisplay }): FormatNumber {
  const formatWithShortName = useInstrumentQuantityWithShortNameFormatter(instrument);
  const formatWithUnits = useInstrumentQuantityWithUnitsFormatter(instrument, options);
  return instrument?.category === 'CRYPTO' ? formatWithShortName : formatWithUnits;
}
