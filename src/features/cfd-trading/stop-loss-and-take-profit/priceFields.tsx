/*
 * Supplies the text and layout around a price field: the label with its limit, the same order in
 * other figures, and the row that joins them to the input and stepper. Values come in by field
 * name, and each is written by the formatter for its kind. Nothing here holds state or computes an
 * order; a press on the switch button goes to the caller, who passes down another
 * focusedFieldType.
 */
import type { ReactNode } from 'react';
import { useNumberFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { keepFocusOf } from '@/core/ui/inputs/keepFocusOf';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useCfdTradeInstrument } from '../ticket/cfdTradeHooks';
import type { ProtectiveField, ProtectiveRestriction, ProtectiveValues } from './protectiveOrders';

type FieldProps = { focusedFieldType: ProtectiveField };
/**
 * allowedInputFields sets which figure is offered as the alternative and whether there is a switch
 * at all. A value may be missing from valueByFieldType and is then written as a dash.
 */
type InfoProps = FieldProps & { allowedInputFields: readonly ProtectiveField[]; valueByFieldType: ProtectiveValues };

/** How each of the four figures is written where it is typed. */
function useFieldFormatters() {
  // All the formatter hooks run on every render and the caller picks one of the results, so the
  // order of hooks doesn't change with the field. A distance is an amount of price and is written
  // like one.
  const price = useInstrumentPriceFormatter(useCfdTradeInstrument());
  return {
    price,
    distance: price,
    result: useAccountCurrencyFormatterWithBgnEurConversion('precision-2'),
    percentChange: useNumberFormatter('max-precision', 2),
  };
}

/** What the field beneath it takes; with a restriction, what that must stay below or above. */
export function FieldTypeText({
  id,
  focusedFieldType,
  label,
  restriction,
  shouldShowRestriction,
}: FieldProps & { id?: string; label?: string; restriction?: ProtectiveRestriction; shouldShowRestriction: boolean }) {
  const translate = useTranslate();
  const format = useFieldFormatters()[focusedFieldType];
  // Drives both the text and the colour, so a limit that isn't asked for, or isn't known, leaves
  // the plain label.
  const shown = shouldShowRestriction ? restriction : undefined;
  // "too-high" names what is wrong with the entry, so the sign points the other way: a bound of
  // 123.4 reads "Price < 123.4".
  const bound = shown && ` ${shown.type === 'too-high' ? '<' : '>'} ${format(shown.values[focusedFieldType] ?? 0)}`;
  return (
    <CoreText.FinePrint
      id={id}
      plain
      numberOfLines={1}
      lineHeight="compact"
      monospacedDigits
      color={shown ? 'negative' : 'text2'}
      aria-live="polite"
      testID="field-type"
    >
      {(label ?? translate(`cfd-trade.field.${focusedFieldType}`)) + (bound ?? '')}
    </CoreText.FinePrint>
  );
}

export function FinePrintText({ description, value }: { description: string; value?: string }) {
  return (
    <CoreText.FinePrint plain numberOfLines={1} adjustsFontSizeToFit monospacedDigits lineHeight="compact" color="text2" flexShrink={1}>
      {value === undefined ? description : `${description} ${value}`}
    </CoreText.FinePrint>
  );
}

export function PercentChangeInfo({ percentChange }: { percentChange: number | undefined }) {
  const translate = useTranslate();
  // The formatter takes a fraction, hence the division by 100 below: 2.5 becomes 0.025 and reads
  // "+2.50%". Zero gets no sign.
  const format = usePercentFormatter('const-precision', 2, 'exceptZero');
  return (
    <FinePrintText
      description={translate('cfd-trade.field.percentChange')}
      value={percentChange === undefined ? '–' : format(percentChange / 100)}
    />
  );
}

/** The same order in other figures than the one in the field. */
export function InfoBottomRowText({ focusedFieldType, allowedInputFields, valueByFieldType }: InfoProps) {
  const translate = useTranslate();
  // The result has a sign here, unlike in the field's own formatter, because no label says whether
  // it is a profit or a loss.
  const formatters = {
    price: useInstrumentPriceFormatter(useCfdTradeInstrument()),
    result: useAccountCurrencyFormatterWithBgnEurConversion('precision-2', 'exceptZero'),
  };
  const write = (field: 'price' | 'result') => {
    const value = valueByFieldType[field];
    return (
      <FinePrintText description={translate(`cfd-trade.field.${field}`)} value={value === undefined ? '–' : formatters[field](value)} />
    );
  };
  // A distance says little by itself, so both the price and the result are shown, whatever
  // allowedInputFields contains.
  if (focusedFieldType === 'distance') {
    return (
      <CoreView flexShrink={1}>
        {write('price')}
        {write('result')}
      </CoreView>
    );
  }
  // The first other field in the list wins: beside a price that is usually the percentage, beside
  // a percentage or a result the price.
  const other = allowedInputFields.find((field) => field !== focusedFieldType);
  if (other === 'percentChange') return <PercentChangeInfo percentChange={valueByFieldType.percentChange} />;
  // Nothing is written when the other field is a distance, as with a trailing stop that is being
  // typed as a percentage.
  return other === 'price' || other === 'result' ? write(other) : null;
}

/** Beside a figure; the button changes which of the figures is typed. */
export function InfoBottomRow({ onSwitchPress, ...props }: InfoProps & { onSwitchPress: () => void }) {
  const translate = useTranslate();
  return (
    <CoreRow gap={8} flexShrink={1}>
      <InfoBottomRowText {...props} />
      {props.allowedInputFields.length > 1 && (
        <CoreView
          hitSlop={12}
          aria-label={translate('cfd-trade.switch-field')}
          pressDebounceDuration={0}
          onPress={onSwitchPress}
          // A figure that loses the focus gets its decimals, and moves this away from under the press.
          {...keepFocusOf()}
          testID="switch-field-type"
        >
          <Icon name="32-switch-order-type" size={14} color="brand" />
        </CoreView>
      )}
    </CoreRow>
  );
}

/**
 * All four slots are required keys, so a caller can't forget one unnoticed, though each may be
 * null.
 */
type RowProps = Record<'type' | 'figure' | 'info' | 'stepper', ReactNode> & { testID: string };

/** One price of the ticket: what is typed, what it comes to, and steps to it. */
export const PriceFieldRow = ({ type, figure, info, stepper, testID }: RowProps) => (
  <CoreRow gap={12} paddingBottom={12} testID={testID}>
    <CoreView flexGrow={1} flexShrink={1} gap={2}>
      {type}
      <CoreRow flexWrap="wrap" columnGap={8}>
        {figure}
        {info}
      </CoreRow>
    </CoreView>
    {stepper}
  </CoreRow>
);
