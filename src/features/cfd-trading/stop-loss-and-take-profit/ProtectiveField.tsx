/*
 * Lets one protective order be edited as a price, a percentage, a result or a distance, although
 * the order itself is held as a distance. ProtectiveField derives all the figures from that
 * distance, shows one of them in FigureInput, and turns typed or stepped values back into a
 * distance for onChange. The parent must pass the new distance back for the figures to follow. A
 * result that runs against the kind of order is shown without its sign and labelled the other way,
 * and the sign is restored before it is read.
 */
import { useId, useRef, useState } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTypedAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { HorizontalStepper } from '@/core/ui/components/HorizontalStepper';
import { AmountInput, type AmountInputProps } from '@/core/ui/inputs/AmountInput';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { useCustomerFact } from '@/core/util/customerFacts';
import { getNextTick, roundQuantity } from '@/core/util/quantities';
import { useCfdTradeInstrument } from '../ticket/cfdTradeHooks';
import { FieldTypeText, InfoBottomRow, PriceFieldRow } from './priceFields';
import type { ProtectiveEntry } from './protectiveEntry';
import {
  type ProtectedTrade,
  type ProtectiveField as Field,
  type ProtectiveKind,
  type ProtectiveValues,
  getProtectiveRestriction,
  getProtectiveValues,
  getSignedProtectiveValues,
  isProtectiveOrderAllowed,
  readProtectiveEntry,
} from './protectiveOrders';

/** Of the price, by one press of a stepper. */
const TICK_SHARE = 0.001;

/** A step that stays while prices move: one that changes can't be counted on. */
export function useTick(price: number | undefined, precision: number): number {
  // Nought means not set yet. The first price fixes the step for as long as the component is
  // mounted: 90 gives 0.09 at two decimals. Until there is a price, the step is 0.
  const tick = useRef(0);
  if (!tick.current && price) tick.current = roundQuantity(price * TICK_SHARE, precision, 'iterate');
  return tick.current;
}

type FigureProps = Pick<AmountInputProps, 'errorField'> & {
  field: Field;
  label: string;
  value: number | undefined;
  /** In grey, while nothing is typed. */
  placeholder?: number;
  precision: number;
  canBeNegative?: boolean;
  /**
   * Gets a result in the account's own currency, converted back from what is shown, and undefined
   * when the field is empty.
   */
  onChange: (value: number | undefined) => void;
  onFocus?: () => void;
  parentScrollViewRef?: ScrollViewRef;
};

/** One of the figures, to type. */
export function FigureInput({ field, label, value, placeholder = value, precision, canBeNegative, onChange, ...props }: FigureProps) {
  const currency = useCfdTradeInstrument()?.currency;
  const result = useTypedAmountWithBgnEurConversion(useCustomerFact('currencyCode'));
  // Conversion touches results alone; prices and distances stay in the instrument's currency. The
  // way back is fromTyped, so both must be applied to the same field.
  const toShown = (amount: number | undefined) => (amount !== undefined && field === 'result' ? result.toShown(amount) : amount);
  const digits = field === 'price' || field === 'distance' ? precision : 2;
  const format = useNumberFormatter('const-precision', digits);
  return (
    <AmountInput
      {...props}
      aria-label={label}
      value={toShown(value)}
      onChange={(amount) => onChange(amount !== undefined && field === 'result' ? result.fromTyped(amount) : amount)}
      currency={field === 'result' ? result.currency : field === 'percentChange' ? undefined : currency}
      percent={field === 'percentChange'}
      sign={canBeNegative ? 'input' : 'never'}
      placeholder={placeholder === undefined ? '0' : format(toShown(placeholder)!)}
      fontSize={21}
      fontWeight={600}
      height={28}
      minimumFractionDigits={digits}
      maximumFractionDigits={digits}
      maximumIntegerDigits={9}
      valueWhenEmptyOnBlur="none"
      style={{ justifyContent: 'flex-start' }}
    />
  );
}

type Props = {
  kind: ProtectiveKind;
  trade: ProtectedTrade;
  /**
   * Negative when the order lies on the far side of the opening price: a stop at 94.5 on a
   * position bought at 90 has -4.5.
   */
  distance: number;
  onChange: (entry: ProtectiveEntry) => void;
  parentScrollViewRef?: ScrollViewRef;
};

/**
 * The order matters: the first entry is the field shown at the start, and the switch button walks
 * through the list and wraps round.
 */
const fields: Record<ProtectiveKind, readonly Field[]> = {
  'take-profit': ['price', 'percentChange', 'result', 'distance'],
  'stop-loss': ['price', 'percentChange', 'result', 'distance'],
  'trailing-stop': ['distance', 'percentChange'],
};

/** A result is a profit or a loss, and has no sign. */
const getLabelKey = (field: Field, isProfit: boolean) => {
  if (field === 'result') return isProfit ? 'cfd-trade.outcome.profit' : 'cfd-trade.outcome.loss';
  // A percentage shares the label of a distance.
  return field === 'price' ? 'cfd-trade.field.price' : 'cfd-trade.field.distance';
};

/**
 * The result as it is typed. A position that has gained may have a stop that secures a profit, and one that has lost a take-profit that
 * limits the loss: then it runs the other way.
 */
function useTypedResult(kind: ProtectiveKind, trade: ProtectedTrade, { result = 0 }: ProtectiveValues) {
  const restriction = getProtectiveRestriction(kind, trade, 'result');
  // Without a known bound, minus infinity lets the sign of the result alone decide.
  const bound = restriction?.values.result ?? -Infinity;
  // While a nought is typed it stays what it was.
  const wasTurned = useRef(false);
  // Ten bought at 90 and now worth 99, at a point value of 1: a stop at 94 has a result of -40 and
  // the bound is -90. Both are negative, so the field says a profit of 40, and the limit becomes
  // "below 90" instead of "above -90".
  const isTurned = bound < 0 && (result < 0 || (result === 0 && wasTurned.current));
  wasTurned.current = isTurned;
  return {
    isProfit: (kind === 'take-profit') !== isTurned,
    // Works in both directions, for showing and for reading. Nought and undefined pass through
    // unchanged, which avoids a negative zero.
    turn: (value: number | undefined) => (isTurned && value ? -value : value),
    restriction: isTurned && restriction ? { type: 'too-high' as const, values: { result: -bound } } : restriction,
  };
}

/** Where a protective order lies: to type as a price, a result, a distance or a change, or to step to. */
export function ProtectiveField({ kind, trade, distance, onChange, parentScrollViewRef }: Props) {
  const translate = useTranslate();
  const { direction, pricePrecision, isOpen } = trade;
  const values = getProtectiveValues(kind, trade, distance);
  // A result can be missing, and then it can't be typed either.
  const allowedInputFields = fields[kind].filter((field) => field !== 'result' || values.result !== undefined);
  const [chosen, choose] = useState(fields[kind][0]!);
  // The choice stays in state while its field is unavailable, so it comes back as soon as the
  // field does.
  const focusedFieldType = allowedInputFields.includes(chosen) ? chosen : allowedInputFields[0]!;
  const tick = useTick(trade.openPrice, pricePrecision);
  const isResult = focusedFieldType === 'result';
  const typedResult = useTypedResult(kind, trade, values);

  const set = (field: Field, value: number | undefined) => {
    // With the stop above, a typed 50 becomes -50 and is read as a distance of -5. An entry that
    // can't be read is dropped, and the order stays as it was.
    const next = readProtectiveEntry(kind, trade, field, field === 'result' ? typedResult.turn(value) : value);
    // The price and its direction go along only when the price was the field in use.
    // getEntryDistance then keeps that price fixed while the market moves; without them the
    // distance counts.
    if (next !== undefined) onChange({ distance: next, ...(field === 'price' && { price: value, direction }) });
  };
  const step = (change: number) => {
    // Results and percentages are stepped by way of the distance, because the tick is an amount of
    // price.
    const field = focusedFieldType === 'price' ? 'price' : 'distance';
    set(field, getNextTick(values[field] ?? 0, change, tick));
  };
  const value = isResult ? typedResult.turn(values.result) : values[focusedFieldType];
  /** Holds again once the field is emptied, and stands there in grey: it isn't the digit that was deleted last. */
  const valueBefore = useRef<number>(undefined);
  const errorId = useId();
  const isAllowed = isProtectiveOrderAllowed(kind, trade, distance);
  const label = translate(getLabelKey(focusedFieldType, typedResult.isProfit));
  return (
    <PriceFieldRow
      testID={`${kind}-field`}
      type={
        <FieldTypeText
          id={errorId}
          focusedFieldType={focusedFieldType}
          label={label}
          restriction={isResult ? typedResult.restriction : getProtectiveRestriction(kind, trade, focusedFieldType)}
          shouldShowRestriction={!isAllowed}
        />
      }
      figure={
        <FigureInput
          errorField={{ error: isAllowed ? undefined : '', errorId }}
          key={focusedFieldType}
          field={focusedFieldType}
          label={`${translate(`cfd-trade.${kind}`)}, ${label}`}
          value={value}
          precision={pricePrecision}
          canBeNegative={isOpen && focusedFieldType !== 'price' && !isResult}
          onFocus={() => void (valueBefore.current = value)}
          onChange={(next) => set(focusedFieldType, next ?? valueBefore.current)}
          parentScrollViewRef={parentScrollViewRef}
        />
      }
      info={
        <InfoBottomRow
          focusedFieldType={focusedFieldType}
          allowedInputFields={allowedInputFields}
          valueByFieldType={getSignedProtectiveValues(kind, trade, distance)}
          onSwitchPress={() => choose(allowedInputFields[(allowedInputFields.indexOf(focusedFieldType) + 1) % allowedInputFields.length]!)}
        />
      }
      stepper={<HorizontalStepper delta={tick} onStepperChange={step} />}
    />
  );
}
