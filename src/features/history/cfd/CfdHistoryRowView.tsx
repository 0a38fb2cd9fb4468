/*
 * Draws a history record as a table row or as a compact two-line row, and the table's head. What
 * differs between kinds comes from the kind object: toRow turns the item into neutral row fields,
 * columns says which cells exist, and open, if there is one, makes the row pressable. Title, day,
 * value and trade are built once and then placed by whichever layout applies. Head and table row
 * share columnWidths and the same column conditions, so a change to one has to be made in the
 * other.
 */
import { type ComponentProps, memo } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { TradingDirectionBadge } from '@/core/ui/components/TradingDirectionBadge';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useCfdHistoryContext } from './CfdHistoryContext';
import { usePlainPriceFormatter, useSignedAmountFormatter, useSizeFormatter } from './historyFormatters';
import type { AnyKind } from './historyKinds';

/** In a table. */
const columnWidths = { trade: 96, price: 80, amount: 112 };

type Props = {
  kind: AnyKind;
  /**
   * The raw record, as the kind's own toRow takes it. It has to belong to the kind passed beside
   * it, since toRow, open and time are applied to it unchecked.
   */
  item: Parameters<AnyKind['toRow']>[0];
  recordId: string;
  /** Of the list, where it is all about one. */
  ticker?: string;
  /**
   * Chooses between the fixed columns of a table and the stacked layout.
   */
  isTable: boolean;
};

/**
 * The props are spread last, so a caller can override these defaults, as the opening price does
 * with its colour.
 */
const Price = (props: ComponentProps<typeof ValueText>) => (
  <ValueText
    Text={CoreText.DescriptionLight}
    monospacedDigits
    lineHeight="compact"
    width={columnWidths.price}
    textAlign="right"
    {...props}
  />
);

/** One record of any kind: what it was about at the left, what it brought at the right. */
export const CfdHistoryRowView = memo(function CfdHistoryRowView({ kind, item, recordId, ticker: listTicker, isTable }: Props) {
  // Being memoised, the row is drawn anew for new props only when their identity changes, so kind
  // and item should keep theirs between renders of the list.
  const { columns, recordType, open, time, isByDay } = kind;
  const row = kind.toRow(item);
  // The ticker falls back to an empty string, which further down means that the record names no
  // instrument of its own: no avatar, and the list's ticker is used for formatting.
  const { ticker = '', getTitle, direction, quantity, value: orderedValue, price, finalPrice, amount, isResult, getStatus, testID } = row;
  const translate = useTranslate();
  const colors = useColors();
  // With large text the amount goes under the title, which may then take two lines. A table keeps
  // its columns whatever the text size.
  const isValueBelow = useIsTextLarge() && !isTable;
  // The list's ticker still supplies the instrument by which prices and quantities are formatted,
  // even though a row without its own ticker shows no avatar.
  const instrument = useInstrument(ticker || listTicker);
  const formatAmount = useSignedAmountFormatter(row.currency);
  const formatValue = useSizeFormatter(orderedValue?.currency);
  const formatQuantity = useInstrumentQuantityFormatter(instrument);
  const formatPrice = usePlainPriceFormatter(instrument);
  const formatDay = useDateFormatter('1 Jan');
  const { sourceUI, isShowingMigratedAccountData, migration } = useCfdHistoryContext();

  // A kind with its own title never falls back to the instrument's name; if that title comes out
  // undefined, the name stays empty. Otherwise it is the full name, or the bare ticker while the
  // instrument isn't known.
  const name = getTitle ? (getTitle(translate) ?? '') : (instrument?.fullName ?? ticker);
  // Undefined for a kind without details, which leaves the row without a press handler and, in the
  // table, without a hover colour.
  const press =
    open &&
    (() => {
      AmplitudeLogger.logEvent('cfd-history-record-details-opened', { recordType, recordId });
      // Having a migration isn't enough: the former account's id goes along only while its records
      // are the ones on display.
      const migratedAccountId = isShowingMigratedAccountData ? migration?.accountId : undefined;
      void open(item, { title: name, sourceUI, isShowingMigratedAccountData, migratedAccountId });
    });

  // The kind's time is the name of the item's field that holds the moment, not a moment itself.
  const date = readMoment(item[time]);
  const day = !isByDay && date && (
    <CoreText.DescriptionLight color="text2" lineHeight="compact" numberOfLines={1} flexShrink={0}>
      {formatDay(date)}
    </CoreText.DescriptionLight>
  );
  const title = (
    <CoreText.ContentLight plain lineHeight="compact" numberOfLines={isValueBelow ? 2 : 1} flexShrink={1}>
      {name}
    </CoreText.ContentLight>
  );
  // Without an amount, the status takes its place. An amount is coloured by its sign only where it
  // is a result; elsewhere the text keeps its default colour.
  const value =
    amount === undefined ? (
      <CoreText.DescriptionLight color="text2" lineHeight="compact" numberOfLines={1}>
        {getStatus?.(translate)}
      </CoreText.DescriptionLight>
    ) : (
      <ValueText
        Text={CoreText.ContentStrong}
        lineHeight="compact"
        monospacedDigits
        color={isResult ? getThemeColorNameForNumber(amount, 2, 'text1') : undefined}
      >
        {formatAmount(amount)}
      </ValueText>
    );
  // An order may be given by quantity or by value. The quantity wins where there is one, a
  // quantity of 0 included, because the test is for undefined.
  const size = quantity === undefined ? formatValue(orderedValue?.amount) : formatQuantity(quantity);
  const trade = direction && (
    <CoreView {...(isTable ? { alignItems: 'flex-start', gap: 2 } : { flexDirection: 'row', alignItems: 'center', gap: 10 })}>
      <TradingDirectionBadge direction={direction} />
      {size !== undefined && (
        <ValueText Text={CoreText.DescriptionRegular} monospacedDigits lineHeight="compact">
          {size}
        </ValueText>
      )}
    </CoreView>
  );

  // The table leaves out whole columns by the kind, not by the row, so that cells stay aligned
  // even where a single record lacks a price.
  if (isTable) {
    return (
      <CoreView
        {...{
          testID,
          minHeight: 56,
          flexDirection: 'row',
          alignItems: 'center',
          gap: 12,
          paddingHorizontal: 10,
          marginHorizontal: 10,
        }}
        borderRadius={10}
        hoverPressBaseColor={press && 'hover'}
        onPress={press}
      >
        {ticker !== '' && <InstrumentAvatar ticker={ticker} size={32} />}
        <CoreView flex={1}>
          {title}
          {day}
        </CoreView>
        {columns.hasTrade && <CoreView width={columnWidths.trade}>{trade}</CoreView>}
        {columns.priceKey && <Price color={colors.text2}>{formatPrice(price)}</Price>}
        {columns.finalPriceKey && <Price>{formatPrice(finalPrice)}</Price>}
        <CoreView width={columnWidths.amount} alignItems="flex-end">
          {value}
        </CoreView>
      </CoreView>
    );
  }
  // Equal prices are shown once, as the final one: 5 and 5 give just 5, while 5 and 6 give both
  // with the label of the final price between them.
  const [opened, closed] = [price === finalPrice ? undefined : formatPrice(price), formatPrice(finalPrice)];
  // A trade or a final price brings the second line about. An opening price alone doesn't; it is
  // shown there when a trade is.
  const hasSecondLine = trade !== undefined || closed !== undefined;
  return (
    <CoreView paddingHorizontal={20} paddingVertical={hasSecondLine ? 12 : 14} gap={6} onPress={press} testID={testID}>
      <CoreView {...(isValueBelow ? { gap: 4 } : ({ flexDirection: 'row', justifyContent: 'space-between', gap: 10 } as const))}>
        <CoreView flexDirection="row" alignItems="baseline" gap={8} flexShrink={1}>
          {title}
          {day}
        </CoreView>
        <CoreView flexShrink={0} maxWidth="100%">
          {value}
        </CoreView>
      </CoreView>
      {hasSecondLine && (
        <CoreRow flexWrap="wrap" justifyContent="space-between" columnGap={10} rowGap={4}>
          {trade ?? <CoreView />}
          {(opened ?? closed) !== undefined && (
            <CoreText.DescriptionLight plain monospacedDigits lineHeight="compact" color={colors.text2} numberOfLines={2}>
              {opened}
              {opened !== undefined && closed !== undefined && ` · ${translate([columns.finalPriceKey ?? ''])?.toLocaleLowerCase()} `}
              {closed !== undefined && (
                <CoreText.DescriptionLight plain lineHeight="inherited">
                  {closed}
                </CoreText.DescriptionLight>
              )}
            </CoreText.DescriptionLight>
          )}
        </CoreRow>
      )}
    </CoreView>
  );
});

export function CfdHistoryTableHead({ columns: { hasTrade, priceKey, finalPriceKey, amountKey } }: Pick<AnyKind, 'columns'>) {
  const translate = useTranslate();
  // A cell with a width is a fixed column with its text at the right, save for the size, whose
  // contents start at the left in the rows too. Without a width it takes the space that is left.
  const cell = (key: string, width?: number) => (
    <CoreText.Caption
      color="text2"
      numberOfLines={1}
      textAlign={width && key !== 'cfd.history.size' ? 'right' : 'left'}
      {...(width ? { width } : { flex: 1 })}
    >
      {translate(key)}
    </CoreText.Caption>
  );
  // The padding of 20 matches the 10 of margin and 10 of padding in a table row, and the gap of 12
  // is the same; otherwise the heads would stand beside their columns.
  return (
    <CoreView flexDirection="row" gap={12} paddingHorizontal={20} paddingVertical={8}>
      {cell('UIControls.name')}
      {hasTrade && cell('cfd.history.size', columnWidths.trade)}
      {priceKey && cell(priceKey, columnWidths.price)}
      {finalPriceKey && cell(finalPriceKey, columnWidths.price)}
      {cell(amountKey, columnWidths.amount)}
    </CoreView>
  );
}
