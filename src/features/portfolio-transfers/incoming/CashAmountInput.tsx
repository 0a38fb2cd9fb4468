import type { Ref } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { Predicates } from '@/core/util/predicates';
import { useAccountCurrencyCode } from '@/store/customer/customer';

type Props = {
  ref?: Ref<FormFieldHandle>;
  value: number | undefined;
  onChange: (value: number | undefined) => void;
  label?: string;
  /** It isn't checked while it isn't wanted. */
  isActive?: boolean;
  onIsValidChange?: (isValid: boolean) => void;
  scrollViewRef?: ScrollViewRef;
  testID?: string;
};

/** How much cash moves. What was paid into an ISA this year has used its allowance already: moving it takes none. */
export function CashAmountInput({ ref, label, isActive = true, scrollViewRef, ...props }: Props) {
  const translate = useTranslate();
  return (
    <TempFormInput
      {...props}
      ref={ref}
      inputType="amount"
      label={label ?? translate('label.cash-amount')}
      currency={useAccountCurrencyCode()}
      maximumFractionDigits={2}
      maximumIntegerDigits={12}
      shouldValidate={isActive}
      isRequired={isActive}
      validations={[{ error: translate('Error.invalid'), isValid: (text: string) => Predicates.isNotZero(Number(text)) }]}
      scrollViewRef={scrollViewRef}
      scrollToOnFocus={scrollViewRef !== undefined}
    />
  );
}
