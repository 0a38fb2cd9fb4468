/*
 * Collects email, password and consent, and starts the registration once all three are good. The
 * values and their validity live in the sign-up store: the inputs write them, complete checks
 * them, and the registerAccount action is dispatched without arguments. Agreement shares that
 * store, and can only be ticked when the documents of the country have loaded. The refs let
 * complete and the closing flyout point the customer to the field that needs attention.
 */
import { useEffect, useMemo, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { createAccountLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { openWebViewDocument } from '@/core/documents/openDocument';
import { useTranslate } from '@/core/l10n/useTranslate';
import { registerOnFlyoutDidCloseListener } from '@/core/layout/flyouts/registerFlyout';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { EmailInput } from '@/core/ui/inputs/EmailInput';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { Retry } from '@/core/ui/Retry';
import { useDebouncedEventCallback } from '@/core/util/hooks';
import { Predicates } from '@/core/util/predicates';
import { ChoosePasswordFormInput, type ChoosePasswordFormInputHandle } from '@/features/authentication/ChoosePasswordFormInput';
import { QuestionTitle } from '@/features/authentication/QuestionTitle';
import { vulnerablePasswordFlyout } from '@/features/authentication/vulnerablePasswordScreens';
import { getDocumentTitle } from '@/features/history/documentNames';
import { CredentialsForm } from '@/platform/CredentialsForm';
import { useSignUpDocuments } from './signUpDocuments';
import { signUpSlice } from './signUpSlice';
import { getWaitListData, useSignUpStore } from './signUpStore';

export function CredentialsContent() {
  const translate = useTranslate();
  const signUp = useSignUpStore();
  const { email, password, isEmailValid, isPasswordValid, agreementsAccepted, dealer } = signUp;
  const isLoading = useReduxState(selectIsLoading(createAccountLoader));
  // An invitation fixes the email address, so its field is locked and looks disabled. While
  // loading it is locked too, but keeps its look.
  const isInvited = getWaitListData() !== null;
  const scrollView = useRef<ScrollViewInstance>(null);
  const emailInput = useRef<FormFieldHandle>(null);
  const passwordInput = useRef<ChoosePasswordFormInputHandle>(null);
  const checkBox = useShakeableRef();
  // Once the flyout about a leaked password closes, the password is selected, so typing replaces
  // it. The listener's return value is handed to React as the effect's cleanup.
  useEffect(
    () => registerOnFlyoutDidCloseListener(({ id }) => id === vulnerablePasswordFlyout.id && passwordInput.current?.selectAll()),
    [],
  );

  // The first press dispatches at once and repeats within the second are dropped: presses at 0 and
  // 400 ms register once. This covers the moment before isLoading has reached the component.
  const register = useDebouncedEventCallback(() => dispatch(signUpSlice.actions.registerAccount()), {
    wait: 1000,
    leading: true,
    trailing: false,
  });
  // Runs from the button as well as from submitting the password field, so it has to check
  // everything itself; the faded button is only a hint.
  const complete = () => {
    // The password field can submit without the button, whose loading state therefore isn't enough
    // to stop a second registration.
    if (isLoading) return;
    if (isEmailValid && isPasswordValid && agreementsAccepted) {
      register();
      return AmplitudeLogger.logEvent('signup-step-credentials');
    }
    // Separate checks, not a chain: with a bad email and no consent, the field shows its error and
    // the check box shakes in the same press.
    if (!isEmailValid) emailInput.current?.validate();
    if (!isPasswordValid) passwordInput.current?.validate();
    if (!agreementsAccepted) checkBox.current?.shake('consent');
  };
  // Given to both inputs, so that the focused one is scrolled into view in this scroll view.
  const scrolling = { scrollViewRef: scrollView, scrollToOnFocus: true };
  return (
    <CoreScrollView ref={scrollView} contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 20 }}>
      <QuestionTitle title={translate('create-customer.credentials.login-details')} />
      <CredentialsForm>
        <CoreView gap={12}>
          <EmailInput
            {...scrolling}
            ref={emailInput}
            value={email}
            onChange={signUp.setEmail}
            onIsValidChange={signUp.setIsEmailValid}
            minLength={6}
            validations={[{ error: translate('Error.invalid'), isValid: Predicates.email }]}
            editable={!isInvited && !isLoading}
            shouldLookDisabled={isInvited}
            autoFocusWhenEmpty
            textContentType="username"
            returnKeyType="next"
            nextInputRef={passwordInput}
            nativeTextInputProperties={{ selectTextOnFocus: true }}
          />
          <ChoosePasswordFormInput
            {...scrolling}
            ref={passwordInput}
            label={translate('UIControls.password')}
            value={password}
            onChange={signUp.setPassword}
            onIsValidChange={signUp.setIsPasswordValid}
            editable={!isLoading}
            onSubmit={complete}
          />
        </CoreView>
        <Shakeable ref={checkBox} parentScrollViewRef={scrollView} style={{ marginTop: 20 }}>
          <Agreement />
        </Shakeable>
        <CoreButton.Primary
          marginTop={20}
          text={translate('UIControls.createAccount')}
          faded={!isEmailValid || !isPasswordValid || !agreementsAccepted}
          loading={isLoading}
          onPress={complete}
        />
      </CredentialsForm>
      {dealer && (
        <CoreText.FinePrint lineHeight="compact" textAlign="center" color="text2" marginTop={20}>
          {translate(`ORMA.step.credentials.dealer-disclaimer.${dealer}`)}
        </CoreText.FinePrint>
      )}
    </CoreScrollView>
  );
}

/** The documents of the customer's country. Unseen, they can't be agreed to. */
function Agreement() {
  // Reads the store itself rather than taking props, so the tick here and the check in complete
  // are of the same value.
  const translate = useTranslate();
  const { agreementsAccepted, setAgreementsAccepted } = useSignUpStore();
  const { data, isLoading, refresh } = useSignUpDocuments();
  // Documents without a url are left out. The address travels as the id of the link, which is
  // where onLinkPress finds it again; two documents give two links joined by a comma.
  const links = data?.documents
    .flatMap((item) => ('url' in item ? `<a id="${item.url}">${getDocumentTitle(item, translate)}</a>` : []))
    .join(', ');
  // Stays undefined while there are no documents, and also when none of them has a url. The check
  // box then gets a general aria-label in place of the text.
  const text = links ? translate('create-customer.credentials.accept-policies.v2', { documentsList: { markup: links } }) : undefined;
  // The check box takes a component, not an element. A new function on each render would be a new
  // component type to React and remount the text, so it is kept until the text changes.
  const Text = useMemo(
    () =>
      text === undefined
        ? undefined
        : () => (
            <CoreText.DescriptionLight
              flex={1}
              minWidth={0}
              lineHeight="compact"
              color="text2"
              paddingTop={4}
              onLinkPress={(link) => {
                // False leaves the link unhandled here: only internal links with an id are opened
                // as documents.
                if (link.type !== 'internal' || !link.id) return false;
                openWebViewDocument(link.id);
                return true;
              }}
            >
              {text}
            </CoreText.DescriptionLight>
          ),
    [text],
  );
  // Without data the box is faded and disabled, and Retry stands beside it, showing its message
  // only once loading has ended. With data the box takes the whole width.
  return (
    <CoreRow gap={12}>
      <CoreCheckBox
        flex={data ? 1 : undefined}
        state={agreementsAccepted ? 'checked' : 'unchecked'}
        faded={!data}
        disabled={!data}
        aria-label={text === undefined ? translate('UIControls.termsAndConditions') : undefined}
        additionalContentHasInnerPressables
        RightContentComponent={Text}
        onPress={() => setAgreementsAccepted(!agreementsAccepted)}
        testID="sign-up-agreement"
      />
      {!data && (
        <Retry horizontal onRetry={refresh} isLoading={isLoading} hideMessage={isLoading} message={translate('signup.documents-missing')} />
      )}
    </CoreRow>
  );
}
