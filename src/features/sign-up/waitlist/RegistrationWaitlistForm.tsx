import { useEffect, useRef, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { loadersSlice, registrationWaitlistSubmitLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { WaitListColorBlueImage } from '@/core/ui/images/communityImages';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { Predicates } from '@/core/util/predicates';
import { dismissKeyboard } from '@/platform/keyboard';
import { type RegistrationWaitlistParams, registrationWaitlistFlyout } from './registrationWaitlistFlyout';
import { registrationWaitlistSlice } from './registrationWaitlistSlice';
import { WaitlistCaptcha, type WaitlistCaptchaHandle } from './WaitlistCaptcha';
import { WaitlistFormInput } from './WaitlistFormInput';

const { changeWaitlistEntryCountry, setEmail, submitEmail, successSeen } = registrationWaitlistSlice.actions;
const { startLoading, stopLoading } = loadersSlice.actions;

/** Offers a place on the waitlist, or moves that of an invitation to the country that was chosen. */
export function RegistrationWaitlistForm({ close, ...params }: FlyoutContentProps<RegistrationWaitlistParams>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const captcha = useRef<WaitlistCaptchaHandle>(null);
  const { email, place, successSeenCount, isEntryMoved } = useReduxState(registrationWaitlistSlice.selectors.selectRegistrationWaitlist);
  const isLoading = useReduxState(selectIsLoading(registrationWaitlistSubmitLoader));
  const [didAcknowledge, setDidAcknowledge] = useState(false);

  const input = params.type === 'input' ? params : undefined;
  const selectedCountryCode = params.selectedCountryCode;
  // Nobody waits for a country, or under an address, that wasn't sent.
  const didSubmitEmail =
    place !== undefined && place.countryCode === selectedCountryCode && place.email === (input?.prefilledEmail ?? place.email);
  const didSubmitOnMount = useOnce(didSubmitEmail);
  const reopensOnSuccess = input?.shouldCloseOnSuccessWithoutDisplayingSuccessState === true && !didSubmitOnMount;
  const isMoveRefused = !input && isEntryMoved === false;
  const isSuccess = input !== undefined && didSubmitEmail && !reopensOnSuccess;

  const begin = useEventCallback(async () => {
    if (input) return void dispatch(didSubmitOnMount ? successSeen() : setEmail(input.prefilledEmail ?? ''));
    dispatch(startLoading(registrationWaitlistSubmitLoader));
    const reCaptchaToken = await captcha.current?.getToken();
    // They have left, and their place stays where it is.
    if (reCaptchaToken === undefined) return void dispatch(stopLoading(registrationWaitlistSubmitLoader));
    dispatch(changeWaitlistEntryCountry({ reCaptchaToken, selectedCountryCode }));
  });
  const end = useEventCallback(() => {
    if (input && reopensOnSuccess && didSubmitEmail) {
      return void registrationWaitlistFlyout.open({ ...input, shouldCloseOnSuccessWithoutDisplayingSuccessState: false });
    }
    params.onClose?.(input ? !didSubmitEmail : !didAcknowledge);
  });
  useEffect(() => {
    void begin();
    return end;
  }, [begin, end]);
  useEffect(() => {
    if (reopensOnSuccess && didSubmitEmail) close();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it has been submitted
  }, [didSubmitEmail]);

  const submit = async () => {
    if (isLoading) return;
    if (isMoveRefused) return begin();
    if (!input || isSuccess) {
      setDidAcknowledge(true);
      return close();
    }
    dispatch(startLoading(registrationWaitlistSubmitLoader));
    const reCaptchaToken = Predicates.email(email) ? await captcha.current?.getToken() : '';
    if (reCaptchaToken === undefined) return void dispatch(stopLoading(registrationWaitlistSubmitLoader));
    dispatch(submitEmail({ reCaptchaToken, selectedCountryCode }));
    dismissKeyboard();
  };
  const country = getCountryNameFromCode(selectedCountryCode ?? '', translate);
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(insets)}>
      {isSuccess ? (
        <CoreView alignItems="center" paddingBottom={25}>
          <PositiveImage forceDimensions={{ width: 120, height: 120 }} />
          <CoreText.ContentTitle textAlign="center" marginTop={5}>
            {translate(successSeenCount <= 1 ? 'registration-waitlist.success' : 'registration-waitlist.success-seen')}
          </CoreText.ContentTitle>
          <CoreText.ContentLight lineHeight="compact" textAlign="center" marginTop={10}>
            {translate('registration-waitlist.notification-info')}
          </CoreText.ContentLight>
        </CoreView>
      ) : (
        <CoreView paddingBottom={20}>
          <WaitListColorBlueImage style={{ alignSelf: 'center' }} />
          {input ? (
            <>
              <CoreText.ContentLight lineHeight="compact" textAlign="center">
                {country ? translate('signup.unavailable-country', { country }) : translate('signup.unavailable')}
              </CoreText.ContentLight>
              <CoreText.ContentTitle textAlign="center" lineHeight="compact" marginTop={20} marginBottom={10}>
                {translate('registration-waitlist.action')}
              </CoreText.ContentTitle>
              <WaitlistFormInput
                value={email}
                onChange={(text) => dispatch(setEmail(text))}
                onSubmitEditing={() => void submit()}
                placeholder={translate('registration-waitlist.input-placeholder')}
                disabled={isLoading || Boolean(input.prefilledEmail)}
                testID="waitlist-email"
              />
              <CoreText.DescriptionLight lineHeight="compact" textAlign="center" marginTop={20}>
                {translate('registration-waitlist.notification-info')}
              </CoreText.DescriptionLight>
            </>
          ) : (
            <CountryMismatch
              country={country}
              isEntryMoved={isEntryMoved === true && !isLoading}
              invitationCountryCode={'invitationCountryCode' in params ? params.invitationCountryCode : undefined}
            />
          )}
          <WaitlistCaptcha ref={captcha} />
          <CoreText.FinePrint lineHeight="compact" textAlign="center" color="text2" marginTop={20}>
            {translate('recaptcha.message')}
          </CoreText.FinePrint>
        </CoreView>
      )}
      <CoreButton.Primary
        text={translate(input && !isSuccess ? 'registration-waitlist.submit' : isMoveRefused ? 'UIControls.tryAgain' : 'social.label.ok')}
        faded={input !== undefined && !isSuccess && email === ''}
        loading={isLoading}
        onPress={() => void submit()}
      />
    </CoreView>
  );
}

type MismatchProps = { country: string; isEntryMoved: boolean; invitationCountryCode?: string };

function CountryMismatch({ country, isEntryMoved, invitationCountryCode = '' }: MismatchProps) {
  const translate = useTranslate();
  const invitationCountry = getCountryNameFromCode(invitationCountryCode, translate);
  return (
    <>
      {invitationCountry && invitationCountry !== country ? (
        <CoreText.ContentLight lineHeight="compact" textAlign="center">
          {translate('registration-waitlist.invitation-country-mismatch.invitation-country', { text: invitationCountry })}
        </CoreText.ContentLight>
      ) : null}
      <CoreText.ContentLight lineHeight="compact" textAlign="center" marginTop={20}>
        {isEntryMoved
          ? translate('registration-waitlist.invitation-country-mismatch.selected-country', { text: country })
          : translate('signup.unavailable-country', { country })}
      </CoreText.ContentLight>
    </>
  );
}
