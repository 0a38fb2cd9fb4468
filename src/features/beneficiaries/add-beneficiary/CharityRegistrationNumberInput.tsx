/*
 * The field for a charity's registration number, and the button that opens an explanation of where
 * to find it. Whitespace is removed before the text reaches the form's state.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import type { CoreInputProps } from '@/core/ui/inputs/CoreInputBase';
import { getRegistrationNumberRule } from './beneficiaryFieldRules';
import { openBeneficiaryCharityRegistrationNumberInfoFlyout } from './openBeneficiaryCharityRegistrationNumberInfoFlyout';

/**
 * onChange is taken out of the props because they are spread last: left in, it would replace the
 * handler that strips whitespace. Spaces within the number go too, so ' 12 345 ' arrives as
 * '12345'.
 */
export function CharityRegistrationNumberInput({ onChange, ...props }: CoreInputProps) {
  const translate = useTranslate();
  return (
    <CoreInput.Outlined
      testID="input-registration-number"
      label={translate('beneficiaries.charity-registration-number')}
      validation={getRegistrationNumberRule(translate)}
      keyboardType="numeric"
      textContentType="none"
      autoCapitalize="words"
      autoCorrect={false}
      scrollToOnFocus
      // It is often pasted with a space before or behind it.
      onChange={(text) => onChange(text.replace(/\s/g, ''))}
      {...props}
    />
  );
}

/** Beneath the field: where the number is to be found. */
export const FindRegistrationNumber = () => (
  <CoreButton.TextMedium
    alignSelf="flex-start"
    text={useTranslate()('beneficiaries.find-charity-information.find')}
    onPress={openBeneficiaryCharityRegistrationNumberInfoFlyout}
    testID="find-registration-number"
  />
);
