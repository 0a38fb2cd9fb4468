import type { TextInputProps } from 'react-native';

type ContentType = NonNullable<TextInputProps['textContentType']>;

/** Callers name a content as one system does; the others have names of their own. */
const autoComplete: { readonly [Type in ContentType]?: TextInputProps['autoComplete'] } = {
  emailAddress: 'email',
  username: 'username',
  password: 'current-password',
  newPassword: 'new-password',
  oneTimeCode: 'one-time-code',
  name: 'name',
  givenName: 'given-name',
  middleName: 'additional-name',
  familyName: 'family-name',
  telephoneNumber: 'tel',
  fullStreetAddress: 'street-address',
  streetAddressLine1: 'address-line1',
  streetAddressLine2: 'address-line2',
  postalCode: 'postal-code',
  countryName: 'country',
};

export function getAutofillProps(textContentType: ContentType | undefined, disabled?: boolean): Partial<TextInputProps> {
  if (disabled || textContentType === 'none') return { autoComplete: 'off', textContentType: 'none', importantForAutofill: 'no' };
  return textContentType ? { autoComplete: autoComplete[textContentType], textContentType } : {};
}
