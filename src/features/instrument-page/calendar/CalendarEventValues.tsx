import { formatNumberWithCloseToZeroRounding } from '@/core/l10n/formatNumberWithCloseToZeroRounding';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { CalendarEventPriority, EconomicCalendarEvent } from '@/core/schemas/economicCalendar';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { TavoCircle } from '@/core/ui/TavoCircle';
import { readCalendarDate } from '@/core/util/calendarDate';
import { Dash } from '@/core/util/symbols';
import type { CalendarEvent } from '../calendarEvents';
import { getEconomicCalendarEventPriorityColorName, writeFigure } from './calendarEventTexts';

type Look = { size?: 'compact'; marginTop?: number; marginBottom?: number };
type CellValue = { title: string; value?: string } | undefined;

/** The three figures of an event. */
export function CalendarEventValues({ event, ...look }: Look & { event: CalendarEvent }) {
  return <RowWithThreeCellsEachAligningContentBasedOnPosition {...look} values={useValues(event)} />;
}

/** The same, of an event as the economic calendar has it. */
export function EconomicCalendarEventValues({ event, ...look }: Look & { event: EconomicCalendarEvent }) {
  const writeFigures = useWriteFigures();
  const values = writeFigures(event.current_value, event.estimated_value, event.previous_value);
  return <RowWithThreeCellsEachAligningContentBasedOnPosition {...look} values={values} />;
}

type Figure = string | null | undefined;

function useWriteFigures() {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  return (actual: Figure, forecast: Figure, previous: Figure): [CellValue, CellValue, CellValue] => [
    { title: translate('ECalendarEvent.value.actual'), value: writeFigure(actual, languageCode) },
    { title: translate('ECalendarEvent.value.forecast'), value: writeFigure(forecast, languageCode) },
    { title: translate('ECalendarEvent.value.previous'), value: writeFigure(previous, languageCode) },
  ];
}

function useValues(event: CalendarEvent): [CellValue, CellValue, CellValue] {
  const translate = useTranslate();
  const writeFigures = useWriteFigures();
  const formatDate = useDateFormatter('1 Jan 1970');
  const formatMoney = useCurrencyFormatter('precision-2', event.currency ?? undefined);
  const writeDay = (text: string) => formatDate(readCalendarDate(text) ?? NaN);
  switch (event.type) {
    case 'ECONOMIC':
      return writeFigures(event.context.currentValue, event.context.estimatedValue, event.context.previousValue);
    case 'DIVIDEND':
      return [
        { title: translate('DCalendarEvent.value.exDate'), value: writeDay(event.context.exDate) },
        {
          title: translate('DCalendarEvent.value.amount'),
          value: formatNumberWithCloseToZeroRounding(event.context.grossAmount, formatMoney, false),
        },
        { title: translate('DCalendarEvent.value.paymentDate'), value: writeDay(event.context.payableDate) },
      ];
    case 'ADR_FEE':
      return [
        { title: translate('CalendarEvent.value.record-date'), value: writeDay(event.date) },
        undefined,
        { title: translate('CalendarEvent.value.fee-per-share'), value: formatMoney(event.context.feeRate) },
      ];
  }
}

const alignments = [
  { alignItems: 'flex-start', textAlign: 'left' },
  { alignItems: 'center', textAlign: 'center' },
  { alignItems: 'flex-end', textAlign: 'right' },
] as const;

function RowWithThreeCellsEachAligningContentBasedOnPosition({
  values,
  size,
  marginTop,
  marginBottom,
}: Look & { values: readonly [CellValue, CellValue, CellValue] }) {
  const [Title, Value] = size === 'compact' ? [CoreText.TinyCaption, CoreText.Caption] : [CoreText.Caption, CoreText.DescriptionLight];
  const line = { numberOfLines: 1, adjustsFontSizeToFit: true, lineHeight: 'compact' } as const;
  return (
    <CoreView flexDirection="row" justifyContent="space-between" marginTop={marginTop} marginBottom={marginBottom}>
      {values.map((cell, index) => {
        const { alignItems, textAlign } = alignments[index]!;
        return (
          cell && (
            <CoreView key={cell.title} flex={1} minWidth={60} gap={3} alignItems={alignItems}>
              <Title {...line} textAlign={textAlign}>
                {cell.title}
              </Title>
              <Value {...line} plain monospacedDigits textAlign={textAlign} {...(size === 'compact' && { weight: 500, color: undefined })}>
                {cell.value || Dash}
              </Value>
            </CoreView>
          )
        );
      })}
    </CoreView>
  );
}

export function EconomicCalendarEventTilePriority({ priority }: { priority: CalendarEventPriority }) {
  const color = getEconomicCalendarEventPriorityColorName(priority);
  return color ? <TavoCircle filled size={8} color={color} /> : null;
}
