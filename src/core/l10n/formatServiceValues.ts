import { readDayOrMoment } from '@/core/util/calendarDate';
import { type DatePreset, DateFormatters, datePresets } from './dateFormatters';
import { localisationStore } from './localisationStore';
import { NumberFormatters } from './numberFormatters';
import type { SignDisplay } from './platformNumberFormatter';
import type { TextValues } from './translate';

/**
 * What comes with a text of the service. Whatever isn't one of these is a finished text, or a plain number.
 * A percentage is a fraction; `date` is a day, or a moment in the standard form.
 */
export type ServiceValue =
  | string
  | number
  | boolean
  | null
  | undefined
  | { amount: number; currency: string; sign?: SignDisplay }
  /** With the decimals that it has. */
  | { price: number; currency: string }
  | { quantity: number }
  | { percentage: number }
  | { date: string; format?: DatePreset };

/** The values of a text of the service as the customer's language writes them: `translate(key, formatServiceValues(context))`. */
export function formatServiceValues(values: Readonly<Record<string, unknown>> | null | undefined): TextValues | undefined {
  return values ? Object.fromEntries(Object.entries(values).map(([name, value]) => [name, formatServiceValue(value)])) : undefined;
}

/** Empty for what can't be read. */
export function formatServiceValue(value: unknown): string {
  const language = localisationStore.getState().currentTranslationLanguageCode;
  const { currency, number, percent } = NumberFormatters.localised;
  if (typeof value === 'number') return number['max-precision'](language, 8)(value);
  if (typeof value !== 'object' || value === null) return String(value ?? '');
  const typed = value as Readonly<Record<string, unknown>>;
  const code = typeof typed.currency === 'string' ? typed.currency : undefined;
  if (typeof typed.amount === 'number') return currency['precision-2'](language, code, typed.sign as SignDisplay | undefined)(typed.amount);
  if (typeof typed.price === 'number') return currency['range-precision'](language, code, 2, 8)(typed.price);
  if (typeof typed.quantity === 'number') return number['max-precision'](language, 8)(typed.quantity);
  if (typeof typed.percentage === 'number') return percent['max-precision'](language, 2)(typed.percentage);
  return typeof typed.date === 'string' ? formatDate(language, typed.date, typed.format) : '';
}

function formatDate(language: string, text: string, format: unknown): string {
  const date = readDayOrMoment(text);
  const preset = typeof format === 'string' && Object.hasOwn(datePresets, format) ? (format as DatePreset) : undefined;
  return date ? DateFormatters.localised[preset ?? (typeof date === 'string' ? '1 Jan 1970' : '1 Jan 1970, 00:00')](language)(date) : '';
}
