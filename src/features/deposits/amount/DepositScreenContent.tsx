import { type ComponentProps, type Ref, useEffect, useLayoutEffect, useState } from 'react';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { DepositFeeInfo } from '../fees/DepositFeeInfo';
import { setRecommendedAmountUsed, setSuggestedAmountUsed } from '../logging/depositLogging';
import {
  getDepositAmount,
  setDepositAmount,
  useDepositAmount,
  useDepositCurrency,
  useDepositMethod,
  useIsDepositPaying,
} from '../paying/depositFlowStore';
import { DepositAmountInput } from './DepositAmountInput';
import { useDepositLimits } from './useDepositLimits';
import { useDepositSuggestions } from './useDepositSuggestions';

type Input = ComponentProps<typeof DepositAmountInput>;
type Props = Pick<Input, 'NoticeComponent' | 'AmountSupplementComponent' | 'InputBottomSupplementComponent' | 'FooterComponent'> & {
  shakeableRef?: Ref<ShakeableHandle>;
};

/** The amount of the running deposit. */
export function DepositScreenContent(props: Props) {
  const currency = useDepositCurrency();
  return useDepositMethod() && currency ? <DepositScreenContentInner currency={currency} {...props} /> : null;
}

export function setTypedDepositAmount(amount: number, isEmpty = false): void {
  // A field that takes the focus empties itself: that isn't an amount yet. A typed 0 is the beginning of one.
  if (isEmpty && getDepositAmount() === undefined) return;
  setDepositAmount(amount);
}

const isWhole = (amount = 0): boolean => Number.isInteger(amount);

export function DepositScreenContentInner({ currency, ...props }: Props & { currency: string }) {
  const { depositLimits, isaMax } = useDepositLimits();
  const defaultValue = depositLimits?.defaultValue;
  const amount = useDepositAmount();
  // Whole units, unless the amount has pence already, as a recurring payment may, or what is left of an ISA's year has some.
  const [hasPence, setHasPence] = useState(false);
  if (!hasPence && !isWhole(amount)) setHasPence(true);
  const maximumFractionDigits = hasPence || !isWhole(isaMax) ? 2 : 0;
  const suggestions = useDepositSuggestions({ maximumFractionDigits, onSuggestionPress: setTypedDepositAmount });

  useLayoutEffect(() => {
    if (getDepositAmount() === undefined && defaultValue !== undefined) setDepositAmount(defaultValue);
  }, [defaultValue, currency]);
  useEffect(() => setRecommendedAmountUsed(!!defaultValue && defaultValue === amount), [amount, defaultValue]);
  useEffect(() => setSuggestedAmountUsed(suggestions.suggestions.some(({ value }) => value === amount)), [amount, suggestions.suggestions]);

  return (
    <DepositAmountInput
      value={amount ?? 0}
      currency={currency}
      onChange={setTypedDepositAmount}
      maximumFractionDigits={maximumFractionDigits}
      isSending={useIsDepositPaying()}
      InputMidSupplementComponent={DepositFeeInfo}
      {...props}
      {...suggestions}
    />
  );
}
