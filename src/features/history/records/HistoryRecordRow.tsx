/*
 * Draws a history record either as a row of two lines or as a single line of a table. Both forms
 * share the same title, amount and status, which are built once and then placed. Whether the
 * record is completed governs much of the look: only then are there signs, full colours and a
 * result, and otherwise a status stands where the result would be. Large text moves the figures
 * below the texts, except in a table.
 */
import { memo } from 'react';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import type { SignDisplay } from '@/core/l10n/platformNumberFormatter';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import type { ColorCode } from '@/core/ui/palettes';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import type { HistoryMoney, HistoryRecord } from '../historyRecords';
import { HistoryRecordAvatar } from './HistoryRecordAvatar';
import { getHistoryText } from './HistoryText';

/**
 * A least height, not a fixed one: texts that wrap make a row taller.
 */
export const HistoryRowHeight = 72;
/** From here on a list has room for columns. */
export const HistoryTableWidth = 640;
/** In a table. */
const LOW = 48;

/** Their shares of a table's width. */
export const HistoryColumns = { name: 5, what: 6, result: 2.5, amount: 3 };

/** Whether it has moved anything. What a newer service calls otherwise may have failed. */
export const isDone = ({ status }: HistoryRecord): boolean => status === 'COMPLETED';

/**
 * Completed, 20 reads +20.00, -20 reads -20.00 and zero has no sign. Money moved internally, or
 * not moved yet, shows no sign at all, so -20 reads 20.00.
 */
export const getAmountSign = (record: HistoryRecord): SignDisplay =>
  isDone(record) && record.effect !== 'INTERNAL' ? 'exceptZero' : 'never';

/** Only what was earned or lost has a colour. */
export function useAmountColor(record: HistoryRecord): ColorCode {
  // Called before the early return, as hooks must run in the same order at each render.
  const colors = useColors();
  if (!isDone(record)) return colors.text2;
  // An earned record without an amount counts as zero here.
  return colors[record.effect === 'EARNED' ? getThemeColorNameForNumber(record.amount?.amount ?? 0, 2, 'text1') : 'text1'];
}

/**
 * The parameter named Record hides TypeScript's own Record type within these props.
 */
type Props<Record> = {
  record: Record;
  /** The list doesn't say on which day it was. */
  withDate?: boolean;
  /** What all rows have says nothing. */
  withoutBadge?: boolean;
  /** One line, with the result in a column of its own. */
  isTable?: boolean;
  /**
   * Marks the row whose details are being shown, in colour and for screen readers.
   */
  isOpen?: boolean;
  /**
   * Gets the record, so one function can serve all rows. It should keep its identity between
   * renders, or the memo below compares it as changed and each row renders again. Without it the
   * row can't be pressed.
   */
  onPress?: (record: Record) => void;
  testID?: string;
};

/**
 * memo would lose the type parameter, so the cast at the end puts it back and onPress receives the
 * caller's own type of record.
 */
export const HistoryRecordRow = memo(function HistoryRecordRow<Record extends HistoryRecord>({
  record,
  withDate,
  withoutBadge,
  isTable = false,
  isOpen = false,
  onPress,
  testID,
}: Props<Record>) {
  const t = useDealerSpecificTranslate();
  const formatDay = useDateFormatter('1 Jan');
  // With large text an amount beside the title would leave both too little room. The title may
  // then take two lines, and the amount and status follow below; the result isn't drawn in this
  // form.
  const isValueBelow = useIsTextLarge() && !isTable;
  const { amount, avatar, badge, date, description, heading, result } = record;
  const what = description ? getHistoryText(description, t) : '';
  // readMoment may give nothing for a date it can't read, and the formatter, which wants a number,
  // then gets NaN.
  const day = withDate ? formatDay(readMoment(date) ?? NaN) : '';
  // Empty parts are dropped first, so the dot stands only between two texts: "3 Mar · Dividend"
  // with both, "Dividend" without the day.
  const second = [day, what].filter(Boolean).join(' · ');
  const isOver = isDone(record);
  // False for a completed record, which React draws as nothing.
  const statusText = !isOver && (
    <CoreText.DescriptionLight color="text2" lineHeight="compact" numberOfLines={1}>
      {t(`history.status.${record.status}`)}
    </CoreText.DescriptionLight>
  );
  const title = (
    <CoreText.ContentLight plain lineHeight="compact" color={isOver ? 'text1' : 'text2'} numberOfLines={isValueBelow ? 2 : 1}>
      {getHistoryText(heading, t)}
    </CoreText.ContentLight>
  );
  // The amount is an object, so this is empty only when it is missing; an amount of zero is still
  // drawn.
  const amountText = amount && <Amount record={record} amount={amount} />;
  // The avatar shrinks to 32 in a table and loses its badge there, to fit the lower row.
  return (
    <CoreRow
      minHeight={isTable ? LOW : HistoryRowHeight}
      paddingVertical={isTable ? 8 : 10}
      gap={isTable ? 12 : 14}
      // The mark is wider than the texts' lines.
      marginHorizontal={10}
      paddingHorizontal={10}
      borderRadius={10}
      backgroundColor={isOpen ? 'highlightBrand' : undefined}
      hoverPressBaseColor={isOpen ? 'highlightBrand' : 'hover'}
      onPress={onPress && (() => onPress(record))}
      aria-current={isOpen}
      testID={testID}
    >
      <HistoryRecordAvatar avatar={avatar} badge={withoutBadge || isTable ? undefined : badge} size={isTable ? 32 : undefined} />
      {isTable ? (
        <>
          <CoreView flex={HistoryColumns.name}>{title}</CoreView>
          <CoreText.DescriptionLight plain flex={HistoryColumns.what} color="text2" lineHeight="compact" numberOfLines={1}>
            {second}
          </CoreText.DescriptionLight>
          <CoreView flex={HistoryColumns.result} alignItems="flex-end">
            {result && isOver ? <Result result={result} isAlone /> : statusText}
          </CoreView>
          <CoreView flex={HistoryColumns.amount} alignItems="flex-end">
            {amountText}
          </CoreView>
        </>
      ) : (
        // The second line has the whole width where there is nothing at its right.
        <CoreView flex={1} gap={2}>
          <CoreView flexDirection="row" gap={12}>
            <CoreView flex={1}>{title}</CoreView>
            {!isValueBelow && amountText && <CoreView maxWidth="60%">{amountText}</CoreView>}
          </CoreView>
          <CoreView flexDirection="row" gap={12}>
            <CoreText.DescriptionLight plain flex={1} color="text2" lineHeight="compact" numberOfLines={isValueBelow ? 3 : 2}>
              {second}
            </CoreText.DescriptionLight>
            {!isValueBelow && (result && isOver ? <Result result={result} isAlone={withDate} /> : statusText)}
          </CoreView>
          {isValueBelow && amountText}
          {isValueBelow && statusText}
        </CoreView>
      )}
    </CoreRow>
  );
}) as <Record extends HistoryRecord>(props: Props<Record>) => React.ReactNode;

/**
 * A component of its own because the formatter hook needs a currency, and the row can't call a
 * hook only when there is an amount.
 */
function Amount({ record, amount }: { record: HistoryRecord; amount: HistoryMoney }) {
  const format = useCurrencyFormatter('precision-2', amount.currency, getAmountSign(record));
  return (
    <ValueText Text={CoreText.ContentStrong} lineHeight="compact" monospacedDigits color={useAmountColor(record)}>
      {format(amount.amount)}
    </ValueText>
  );
}

/** Alone where a heading says what it is. */
function Result({ result: { amount, currency }, isAlone }: { result: HistoryMoney; isAlone?: boolean }) {
  const t = useDealerSpecificTranslate();
  // Signed whatever the record's effect, unlike the amount, since a result is a gain or a loss. It
  // is reached only for completed records.
  const format = useCurrencyFormatter('precision-2', currency, 'exceptZero');
  const figure = (
    <CoreText.DescriptionLight
      plain
      lineHeight="compact"
      monospacedDigits
      numberOfLines={1}
      color={getThemeColorNameForNumber(amount, 2, 'text2')}
    >
      {format(amount)}
    </CoreText.DescriptionLight>
  );
  // In a table, or in a row that shows its date, the figure stands without its label.
  if (isAlone) return figure;
  // The figure is nested in the label's text, so the two run on as one line and are cut off
  // together, while the figure keeps its own colour.
  return (
    <CoreText.DescriptionLight color="text2" lineHeight="compact" numberOfLines={1}>
      {t('history.result')} {figure}
    </CoreText.DescriptionLight>
  );
}
