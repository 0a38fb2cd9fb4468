/*
 * Gives components functions that write numbers, amounts, percentages and dates in the current
 * translation language. The number hooks look up a preset by name and pass it to `useFormatter`,
 * which builds it once, remembers it and falls back to a plain formatter when building fails. The
 * date hook goes to its preset directly, without that memory or fallback. All of them take the
 * language from `useTranslationLanguageCode`, so it is never passed in by the caller.
 */
import { useMemo } from 'react';
import { logException } from '@/core/analytics/crashReporter';
import { useCustomerFact } from '@/core/util/customerFacts';
import { DateFormatters } from './dateFormatters';
import { localisationStore } from './localisationStore';
import {
  type ArgumentsOf,
  type CurrencyArguments,
  type CurrencyPreset,
  type FormatNumber,
  NumberFormatters,
  getCurrencyFormatter,
  getNumberDecimalSeparator,
  getNumberFormatter,
  getNumberGroupSeparator,
  getPercentFormatter,
} from './numberFormatters';
import type { NumberFormatter } from './platformNumberFormatter';
import { useTranslationLanguageCode } from './useTranslationLanguageCode';

type Localised = typeof NumberFormatters.localised;

/**
 * The presets take different arguments, so they are cast to this loose shape. The signatures of
 * the exported hooks are what checks the arguments.
 */
type Build = (languageCode: string, ...args: unknown[]) => FormatNumber | NumberFormatter;

/** One function while the language and the arguments stay. */
function useFormatter(build: Build, args: readonly unknown[], buildPlain: (languageCode: string) => NumberFormatter, failure: string) {
  const languageCode = useTranslationLanguageCode();
  // `args` is a new array at every render and would never compare equal, so its items are spread
  // into the dependencies. Their number must stay the same between renders, and an object among
  // them must keep its identity, or the formatter is built anew each time.
  return useMemo((): FormatNumber => {
    try {
      const formatter = build(languageCode, ...args);
      // `format` is handed out without its object, so it has to work without `this`.
      return typeof formatter === 'function' ? formatter : formatter.format;
    } catch (error) {
      // Building happens during rendering, where an error would take the component down. Inside
      // the memo it is reported once per build and not at every render.
      logException(failure, { data: { message: error instanceof Error ? error.message : String(error) }, severity: 'error' });
      return buildPlain(languageCode).format;
    }
    // oxlint-disable-next-line react/exhaustive-deps -- the arguments one by one
  }, [build, languageCode, ...args]);
}

/** Without a currency code it writes plain numbers. */
export function useCurrencyFormatter<Preset extends CurrencyPreset>(
  preset: Preset,
  currencyCode: string | undefined,
  ...args: CurrencyArguments<Preset>
): FormatNumber {
  // The currency code travels as the first argument, so a new one builds a new formatter. The
  // fallback leaves it out, since the code itself may be what failed.
  return useFormatter(
    NumberFormatters.localised.currency[preset] as Build,
    [currencyCode, ...args],
    (languageCode) => getCurrencyFormatter(languageCode, undefined),
    'Error creating currency NumberFormatter',
  );
}

export function useNumberFormatter<Preset extends keyof Localised['number']>(
  preset: Preset,
  ...args: ArgumentsOf<Localised['number'][Preset]>
): FormatNumber {
  return useFormatter(NumberFormatters.localised.number[preset] as Build, args, getNumberFormatter, 'Error creating NumberFormatter');
}

/** Takes fractions: 0.05 is five per cent. */
export function usePercentFormatter<Preset extends keyof Localised['percent']>(
  preset: Preset,
  ...args: ArgumentsOf<Localised['percent'][Preset]>
): FormatNumber {
  return useFormatter(
    NumberFormatters.localised.percent[preset] as Build,
    args,
    getPercentFormatter,
    'Error creating percent NumberFormatter',
  );
}

/** In the currency of the current account. */
export function useAccountCurrencyFormatter<Preset extends CurrencyPreset>(
  preset: Preset,
  ...args: CurrencyArguments<Preset>
): FormatNumber {
  return useCurrencyFormatter(preset, useCustomerFact('currencyCode'), ...args);
}

export const useNumberDecimalSeparator = (): string => getNumberDecimalSeparator(useTranslationLanguageCode());

/** @public */
export const useNumberGroupSeparator = (): string => getNumberGroupSeparator(useTranslationLanguageCode());

type DateFormatterTable = typeof DateFormatters.localised;

/** One function while the language, the time zone and the arguments stay; for "custom" an object with `format`. */
export function useDateFormatter<Preset extends keyof DateFormatterTable>(
  preset: Preset,
  ...args: ArgumentsOf<DateFormatterTable[Preset]>
): ReturnType<DateFormatterTable[Preset]> {
  // The value isn't used: the subscription makes a mounted component render again when the time
  // zone changes.
  localisationStore((state) => state.timeZone);
  const build = DateFormatters.localised[preset] as (languageCode: string, ...args: unknown[]) => ReturnType<DateFormatterTable[Preset]>;
  // Nothing is memoised here, so whether the function stays the same rests on the presets in
  // `DateFormatters`.
  return build(useTranslationLanguageCode(), ...args);
}
