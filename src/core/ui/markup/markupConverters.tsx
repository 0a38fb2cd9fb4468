import type { ReactNode } from 'react';
import { Platform } from 'react-native';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { getPrecision } from '@/core/l10n/getPrecision';
import { localisationStore } from '@/core/l10n/localisationStore';
import { type MarkupMatch, tag } from '@/core/l10n/markup';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { FormatterOptions, NumberFormatter } from '@/core/l10n/platformNumberFormatter';
import { translate } from '@/core/l10n/translate';
import { readCalendarDate, readMoment } from '@/core/util/calendarDate';
import { readNumber } from '@/core/util/readNumber';
import { round } from '@/core/util/rounding';
import { isPositiveRealNumber } from '@/core/util/text';
import { URL_REGEXP } from '@/core/util/urls';
import type { CoreTextProps } from '../CoreText';
import { FontWeightSchema } from '../fonts';
import type { Palette } from '../palettes';
import { getThemeColorNameForNumber } from '../theme';
import type { Converter } from './Componentify';
import { LinkConverterComponent } from './LinkConverterComponent';

type TextComponent = (props: CoreTextProps) => ReactNode;
type Groups = MarkupMatch['groups'];

const DATE = /<date( month="2-digit")?( time="true")?>([^<]*)<\/date>/g;

/** For a screen reader: as it is on display. */
export const writeWithoutMarkup = (text: string): string =>
  text
    .replace(DATE, (_, ...groups: string[]) => writeDate(groups, localisationStore.getState().currentTranslationLanguageCode))
    .replace(/<[^>]*>/g, '');

/** By tag, in the order in which they are tried. */
export function createMarkupConverters(Text: TextComponent) {
  const color = (name: string, getColor: (colors: Palette) => string): Converter => ({
    ...tag(name),
    component: Text,
    props: (_, colors) => ({ color: getColor(colors) }),
  });

  return {
    a: {
      ...tag('a', '(?: (id|href)="([^"]+)")? ?(?:showFullText)?'),
      component: (props: object) => <LinkConverterComponent {...props} Text={Text} />,
      props: ({ groups: [attribute, value], content }) => ({ text: content, [attribute === 'href' ? 'url' : 'id']: value }),
    },
    ab: { ...tag('ab'), component: Text, props: (_, { brand }) => ({ weight: 500, color: brand }) },
    ac: color('ac', ({ brand }) => brand),
    b: {
      ...tag('b', '(?: weight=(\\d*))?'),
      component: Text,
      props: ({ groups: [weight] }) => ({ weight: FontWeightSchema.safeParse(Number(weight)).data ?? 500 }),
    },
    // White space before it is taken from its first character on, so that a long run of it isn't searched from each.
    br: { regex: /(?:(?<!\s)\s+)?<br ?\/>\s*/g, component: () => <ParagraphBreak Text={Text} /> },
    color: {
      ...tag('color', ' name="([A-Za-z\\d#(), ]+)"'),
      component: Text,
      innerText: ({ content }) => content?.trim(),
      props: ({ groups: [name = ''] }, colors) => {
        const value = Object.hasOwn(colors, name) ? colors[name as keyof Palette] : name;
        return { color: value, textDecorationColor: value };
      },
    },
    /** `<date>1700000000000</date>`, also `<date month="2-digit" time="true">2026-12-22T09:30:00Z</date>`. */
    date: {
      regex: DATE,
      component: Text,
      innerText: ({ groups }, languageCode) => writeDate(groups, languageCode),
    },
    h: color('h', ({ text1 }) => text1),
    l: color('l', ({ text2 }) => text2),
    li: {
      regex: /<li([1-9])?(?: (\d+)-(\d+))?>/g,
      closing: /<\/li[1-9]?>/g,
      component: ({ marker, children, ...props }: CoreTextProps & { marker: string }) => (
        <Text weight={350} {...props}>
          {`  ${marker}  `}
          {children}
        </Text>
      ),
      innerText: ({ content }) => content?.trim(),
      props: ({ groups: [number, fontSize = 17, lineHeight = 30] }, { text1 }) => ({
        marker: number ? `${number}.` : '•',
        fontSize: Number(fontSize),
        lineHeight: Number(lineHeight),
        color: text1,
      }),
    },
    num: {
      regex: createNumberPattern('num', '(?: currency="([A-Z]*)")?', 'signed', 'colored', 'compact'),
      component: Text,
      innerText: ({ groups: [least, most, currency, signed, , compact, text] }, languageCode) =>
        writeNumber(text, (options) => NumberFormatters.localised.currency.custom(languageCode, currency || undefined, options), {
          ...readDigits(least, most),
          signDisplay: signed === 'true' ? 'exceptZero' : 'auto',
          ...(compact === 'true' && { notation: 'compact' }),
        }),
      props: ({ groups: [, most, , , colored, , text] }, colors) => colorBySign(colored, readValue(text), most, colors),
    },
    percent: {
      regex: createNumberPattern('percent', '', 'signed', 'colored', 'scaled'),
      component: Text,
      innerText: ({ groups: [least, most, signed, , scaled, text] }, languageCode) =>
        writeNumber(
          text,
          (options) => NumberFormatters.localised.percent.custom(languageCode, options),
          { ...readDigits(least, most), signDisplay: signed === 'true' ? 'exceptZero' : 'auto' },
          scaled === 'true' ? undefined : toFraction,
        ),
      props: ({ groups: [, most, , colored, scaled, text] }, colors) =>
        colorBySign(colored, readValue(text) * (scaled === 'true' ? 100 : 1), most, colors),
    },
    strike: { ...tag('strike'), component: Text, props: { textDecorationLine: 'line-through' } },
    translate: { ...tag('translate'), component: Text, innerText: ({ content }) => content && translate(content as string) },
    /** Says that the text is private; it is drawn like any other. */
    sensitive: { ...tag('sensitive'), component: Text },
  } satisfies Record<string, Converter>;
}

/** Bare addresses become links. */
export const createRawUrlConverter = (Text: TextComponent): Converter => ({
  regex: URL_REGEXP,
  component: (props: { url: string }) => <LinkConverterComponent {...props} Text={Text} />,
  props: ({ whole }) => ({ url: whole }),
});

function ParagraphBreak({ Text }: { Text: TextComponent }) {
  // In a browser a line is never lower than those around it.
  if (Platform.OS === 'web') return <Text style={{ display: 'flex', height: 10 }} />;
  return (
    <Text lineHeight="inherited">
      {'\n'}
      <Text lineHeight={10}>{'\u200B'}</Text>
      {'\n'}
    </Text>
  );
}

function writeDate([month, time, text = '']: Groups, languageCode: string): string {
  const isCalendarDate = text.length === 10 && readCalendarDate(text);
  const date = isCalendarDate || readMoment(text && isPositiveRealNumber(text) ? Number(text) : text);
  if (!date) return text;
  return DateFormatters.localised
    .custom(languageCode, {
      year: 'numeric',
      month: month ? '2-digit' : 'long',
      day: '2-digit',
      ...(time && { hour: '2-digit', minute: '2-digit' }),
    })
    .format(date);
}

function createNumberPattern(name: string, attributes: string, ...flags: string[]): RegExp {
  const precisions = '(?: minPrecision=(\\d*))?(?: maxPrecision=(\\d*))?';
  return new RegExp(
    `<${name}${precisions}${attributes}${flags.map((flag) => `(?: ${flag}="(true|false|)")?`).join('')}>([^<]*)</${name}>`,
    'g',
  );
}

/** Takes group separators and currencies in its stride; nothing is 0. */
function readValue(text = ''): number {
  if (!text) return 0;
  return readNumber(text) ?? readNumber(text.replaceAll('\u2212', '-').replace(/[^\d.-]/g, '')) ?? NaN;
}

const readDigits = (least: string | undefined, most: string | undefined): FormatterOptions => ({
  ...((least || most) && { minimumFractionDigits: Number(least || 0) }),
  ...(most && { maximumFractionDigits: Number(most) }),
});

/** A bare division moves halves: 0.175 % would show as 0.17 %. */
const toFraction = (percentage: number): number => round(percentage / 100, getPrecision(percentage) + 2);

function writeNumber(
  text: string | undefined,
  getFormatter: (options: FormatterOptions) => NumberFormatter,
  options: FormatterOptions,
  convert = (value: number) => value,
): string | undefined {
  const value = readValue(text);
  if (Number.isNaN(value)) return text;
  // Joined so that no line ends within a number.
  return getFormatter(options)
    .formatToParts(convert(value))
    .map((part) => part.value)
    .join('\u2060');
}

function colorBySign(colored: string | undefined, value: number, most: string | undefined, colors: Palette): object {
  return colored === 'true' ? { color: colors[getThemeColorNameForNumber(value, most ? Number(most) : undefined, 'text1')] } : {};
}
