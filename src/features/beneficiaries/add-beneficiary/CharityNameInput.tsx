/*
 * The text field for a charity's name, checked by the name rule. Props are spread last, so what a
 * caller passes wins over the defaults here.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import type { CoreInputProps } from '@/core/ui/inputs/CoreInputBase';
import { getNameRule } from './beneficiaryFieldRules';

export function CharityNameInput(props: CoreInputProps) {
  const translate = useTranslate();
  return (
    <CoreInput.Outlined
      testID="input-charity-name"
      label={translate('label.charity-name')}
      validation={getNameRule(translate)}
      textContentType="organizationName"
      autoCapitalize="words"
      autoCorrect={false}
      scrollToOnFocus
      {...props}
    />
  );
}
