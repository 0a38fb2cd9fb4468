import { type ComponentType, type Ref, memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import {
  AmountInputStaticProps,
  useAmountInputScalingThresholds,
  useShouldUseCustomKeyboard,
} from '@/features/payments/amountInputSettings';

export type AmountSlot = ComponentType<{ currency: string; amount: number }>;

export type InputProps = {
  value: number;
  currency: string;
  onChange: (amount: number, isEmpty?: boolean) => void;
  minimumFractionDigits?: number;
  maximumFractionDigits: number;
  InputTopSupplementComponent?: AmountSlot;
  InputMidSupplementComponent?: AmountSlot;
  InputBottomSupplementComponent?: AmountSlot;
  inputRef: Ref<AmountInputHandle>;
  isReplaced?: boolean;
  isSending: boolean;
  shakeableRef?: Ref<ShakeableHandle>;
  onFocus?: () => void;
  onBlur?: () => void;
};

/** The amount, with what belongs right to it. */
export const Input = memo(function Input({
  value,
  currency,
  onChange,
  minimumFractionDigits = 0,
  maximumFractionDigits,
  InputTopSupplementComponent: Top,
  InputMidSupplementComponent: Mid,
  InputBottomSupplementComponent: Bottom,
  inputRef,
  shakeableRef,
  ...handlers
}: InputProps) {
  const translate = useTranslate();
  const hasNumpad = useShouldUseCustomKeyboard();
  const given = { currency, amount: value };
  return (
    <CoreView gap={15} alignItems="center">
      {Top && <Top {...given} />}
      <CoreView alignItems="center" gap={7}>
        <CoreAnimations.Shakeable ref={shakeableRef}>
          <AmountInput
            {...AmountInputStaticProps}
            {...handlers}
            ref={inputRef}
            scalingThresholds={useAmountInputScalingThresholds()}
            {...{ value, currency, minimumFractionDigits, maximumFractionDigits }}
            onChange={(amount) => onChange(amount ?? 0, amount === undefined)}
            editable={!hasNumpad}
            autoFocus={!hasNumpad}
            aria-label={translate('Deposit.amount')}
            testID="deposit-amount"
          />
        </CoreAnimations.Shakeable>
        {Mid && <Mid {...given} />}
      </CoreView>
      {Bottom && <Bottom {...given} />}
    </CoreView>
  );
});
