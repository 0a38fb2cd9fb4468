/*
 * Lets the customer enter another phone number and sends it. The hook chooses the text to start
 * from, reads a number out of it on each render and does the sending; the component draws this and
 * supplies what happens on an invalid number and at the end. Only a successful request closes the
 * page: after a failed one the error is handled and the text stays for another try.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { showAlert } from '@/core/ui/components/alerts';
import { PhoneNumberInput } from '@/core/ui/components/PhoneNumberInput';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { getCustomerCountryOfResidence } from '@/store/customer/customer';
import { getPhoneNumberStart, readPhoneNumber } from './phoneNumbers';
import { useGetSettingsPersonalDetailsEndpoint, useSetPersonalDetails } from './settingsDetails';

function useUpdatePhoneNumberState(isOldUseless: boolean, onInvalid: () => void, onClose: () => void) {
  const details = useGetSettingsPersonalDetailsEndpoint.getData({});
  // An old number that doesn't do isn't offered again, and one that isn't found is treated alike.
  const known = isOldUseless ? undefined : details?.properties.find(({ key }) => key === 'phone')?.value;
  // Counts on the first render only. A stored number is kept if it begins with '+'; one such as
  // '012345' doesn't tell its country, so the input begins with the start for the country of
  // residence.
  const [phoneNumber, onNumberChange] = useState(known?.startsWith('+') ? known : getPhoneNumberStart(getCustomerCountryOfResidence()));
  const { execute, isLoading: isSubmitLoading } = useSetPersonalDetails();
  // Undefined while the text can't be read as a number. This is what gets sent, not the text as
  // typed.
  const phone = readPhoneNumber(phoneNumber);
  // The number is checked here as well, since the button is merely faded for an invalid one and
  // still takes presses; that is how the alert comes up.
  const onSubmit = useOneAtATime(async () => {
    if (!phone) return onInvalid();
    const result = await execute({ body: { phone } });
    if (!result.ok) return result.error.handle();
    onClose();
  });
  // What is on its way stays as it was at the press.
  const change = (next: string) => void (isSubmitLoading || onNumberChange(next));
  return { phoneNumber, isPhoneNumberValid: phone !== undefined, isSubmitLoading, onNumberChange: change, onSubmit };
}

type Props = Partial<ScreenProps<{ reason?: string; onClose?: () => void }>>;

/** `onClose` in place of closing the screen, where it is part of another; `reason` for whom the old number doesn't do. */
export function UpdatePhoneNumberScreenContent({ navigation, reason, onClose }: Props) {
  const translate = useTranslate();
  // An empty `reason` counts as none, so the stored number is still offered.
  const { phoneNumber, isPhoneNumberValid, isSubmitLoading, onNumberChange, onSubmit } = useUpdatePhoneNumberState(
    !!reason,
    () => showAlert(translate('Phone.invalid')),
    () => (onClose ?? navigation?.close)?.(),
  );
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, padding: DefaultScrollViewPadding }}
      bottomActionsProps={{
        primaryButton: {
          text: translate('UIControls.update'),
          testID: 'update-phone-number-button',
          faded: !isPhoneNumberValid,
          loading: isSubmitLoading,
          onPress: onSubmit,
        },
      }}
    >
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={20} marginBottom={reason ? 10 : 30}>
        {translate('Phone.title')}
      </CoreText.Heading>
      {reason && (
        <CoreText.DescriptionLight color="text2" textAlign="center" marginBottom={20}>
          {reason}
        </CoreText.DescriptionLight>
      )}
      <PhoneNumberInput phoneNumber={phoneNumber} onChange={onNumberChange} />
    </CoreScrollView>
  );
}
