import { useMemo } from 'react';
import type { TradingType } from '@/core/schemas/accountKinds';
import { useCustomerFact } from '@/core/util/customerFacts';
import { type TextValues, type Translate, translate } from './translate';
import { useTranslate } from './useTranslate';

/** Before each key come its variations: "label.apy.KORAUK", "label.apy". */
const addVariations = (key: string | readonly string[], suffixes: readonly string[]): string[] =>
  [key].flat().flatMap((each) => [...suffixes.map((suffix) => `${each}.${suffix}`), each]);

export function getLocalizedKeyWithSuffixVariations({
  translate,
  key,
  params,
  suffixes,
}: {
  translate: Translate;
  key: string | readonly string[];
  params?: TextValues;
  suffixes: readonly string[];
}): string | undefined {
  return translate(addVariations(key, suffixes), params);
}

function useSpecificTranslate(...suffixes: (string | undefined)[]): Translate {
  const translate = useTranslate();
  return useMemo(() => {
    const present = suffixes.filter((suffix) => suffix !== undefined);
    return ((key, ...values) => translate(addVariations(key, present), ...values)) as Translate;
    // oxlint-disable-next-line react/exhaustive-deps -- the suffixes one by one
  }, [translate, ...suffixes]);
}

/** Prefers the text for the customer's dealer. */
export const useDealerSpecificTranslate = (): Translate => useSpecificTranslate(useCustomerFact('dealer'));

/** Prefers the text for the current account's trading type, then the one for the customer's dealer. */
export const useTradingTypeOrDealerSpecificTranslate = (): Translate =>
  useSpecificTranslate(useCustomerFact('tradingType'), useCustomerFact('dealer'));

/** Prefers the text for the current account's trading type. */
export const useTradingTypeSpecificTranslate = (): Translate => useSpecificTranslate(useCustomerFact('tradingType'));

/** "Stocks ISA" */
export const getAccountNameByTradingType = (tradingType: TradingType): string => translate(`Account.${tradingType}`) ?? '';
