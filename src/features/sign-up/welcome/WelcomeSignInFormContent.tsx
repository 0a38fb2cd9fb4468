/*
 * Holds the log-in form: its rows slide in, both fields are checked, and a refusal shows at the
 * password. The result of logInWithPassword isn't read here; a refusal arrives through
 * setExceptionReaction, whose reaction remembers the refused pair in a ref. The password's rule
 * compares that ref with what is typed now, so it passes again after an edit. The button and the
 * keyboard's go key both run onLogIn.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageListener } from '@/core/storage/localStorageClient';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { isUnread } from '@/core/util/hastyPresses';
import { useEventCallback } from '@/core/util/hooks';
import { Captcha } from '@/features/authentication/Captcha';
import { PasswordRecovery } from '@/features/authentication/passwordRecovery';
import { CredentialsForm } from '@/platform/CredentialsForm';
import { hasFinePointer } from '@/platform/finePointer';
import { dismissKeyboard } from '@/platform/keyboard';
import { getFocusedField } from '@/platform/keyboardFocus';
import { setExceptionReaction } from '@/store/customer/handleError';
import { logInWithPassword } from '@/store/session/session';
import { LoginScreenFooterButton } from './LoginScreenFooterButton';
import { SlideDuration, type SlideProps, Sliding } from './Sliding';
import { LoginFormConstants } from './welcomeLayout';

const { FormFooterHeight, FormFooterBottomOffset } = LoginFormConstants;

export function WelcomeSignInFormContent({ isOpen, ...slideProps }: SlideProps & { isOpen: boolean }) {
  const t = useTranslate();
  const isTextLarge = useIsTextLarge();
  const [email, setEmail] = useState(() => appLocalStorage.get('lastLogInEmail') ?? '');
  // The field starts with the last address used and follows the stored one: a change there
  // replaces what the field holds.
  useLocalStorageListener(appLocalStorage, 'lastLogInEmail', (value) => setEmail(value ?? ''));
  const [password, setPassword] = useState('');
  const [isPasswordShown, setIsPasswordShown] = useState(false);
  const [isRemembered, setIsRemembered] = useState(true);
  const [isLoggingIn, setIsLoggingIn] = useState(false);
  const emailInput = useRef<FormFieldHandle>(null);
  const passwordInput = useRef<FormFieldHandle>(null);

  // At a computer, who has pressed "Log in" types at once.
  useEffect(() => {
    if (!isOpen || !hasFinePointer()) return;
    // Leaves a focus that is already set. Otherwise a known address sends the focus to the
    // password, an empty one to the address field.
    const focus = () => getFocusedField() ?? (email ? passwordInput : emailInput).current?.focus();
    // Waits until the rows have slid in; closing the form before then clears the timer.
    const timer = setTimeout(focus, getMotionDuration(SlideDuration));
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it opens
  }, [isOpen]);

  // What the service refuses is told where it can be mended, until it is changed or tried again.
  const credentials = JSON.stringify([email, password]);
  const refused = useRef<string>(undefined);
  const refusedAt = useRef(-Infinity);
  const showRefusal = useEventCallback(() => {
    // Set before validate, as the password's rule reads it there; the other way round, the rule
    // would pass and no message would show.
    refused.current = credentials;
    refusedAt.current = performance.now();
    passwordInput.current?.validate();
    passwordInput.current?.focus();
  });
  useEffect(() => {
    // Both refusals get the same reaction, and the removers take it away when the form unmounts.
    const removers = ['InvalidCredentials', 'InvalidPassword'].map((name) => setExceptionReaction(name, showRefusal));
    return () => removers.forEach((remove) => remove());
  }, [showRefusal]);

  const onLogIn = async () => {
    // Each try counts: the second of two quick ones was meant for the first.
    if (refused.current === credentials && isUnread(refusedAt.current)) return;
    // Without this the password's rule would fail the same pair in validate below, and it couldn't
    // be sent again unedited.
    refused.current = undefined;
    // map runs both checks before every looks at the results, so both fields can show their
    // errors; calling validate within every would stop at the first failure. A field that isn't
    // mounted gives undefined and blocks the try.
    if (isLoggingIn || ![emailInput, passwordInput].map(({ current }) => current?.validate()).every(Boolean)) return;
    dismissKeyboard();
    setIsLoggingIn(true);
    // The address loses its outer spaces, as it does in its validation, while the password goes
    // out as typed.
    await logInWithPassword({ email: email.trim(), password, rememberMe: isRemembered });
    setIsLoggingIn(false);
  };

  return (
    <CredentialsForm>
      <Sliding element="email" {...slideProps}>
        <TempFormInput
          inputType="string"
          ref={emailInput}
          label={t('UIControls.email')}
          value={email}
          onChange={setEmail}
          shouldValidate
          isRequired
          validations={[{ error: t('Error.invalid.email'), isValid: (text) => /^\S+@\S+\.\S+$/.test(text.trim()) }]}
          keyboardType="email-address"
          textContentType="username"
          returnKeyType="next"
          nextInputRef={passwordInput}
          nativeTextInputProperties={{ autoCapitalize: 'none', autoCorrect: false }}
        />
      </Sliding>
      <Sliding element="password" {...slideProps} style={{ marginTop: 10 }}>
        <TempFormInput
          inputType="string"
          ref={passwordInput}
          label={t('UIControls.password')}
          value={password}
          onChange={setPassword}
          shouldValidate
          isRequired
          validations={[{ error: t('welcome.credentials-refused'), isValid: () => refused.current !== credentials }]}
          textContentType="password"
          noDeleteButton
          renderRightContent={() => (
            <LoginScreenFooterButton
              text={t(isPasswordShown ? 'welcome.hide-password' : 'welcome.show-password')}
              textColor="text2"
              onPress={() => setIsPasswordShown(!isPasswordShown)}
            />
          )}
          // The key logs in; a password manager that fills the fields in doesn't.
          nativeTextInputProperties={{
            secureTextEntry: !isPasswordShown,
            autoCapitalize: 'none',
            autoCorrect: false,
            returnKeyType: 'go',
            onSubmitEditing: onLogIn,
          }}
        />
      </Sliding>
      <Sliding element="logInButton" {...slideProps} style={{ marginTop: 28 }}>
        <CoreButton.Primary text={t('LoginViewController.title')} loading={isLoggingIn} onPress={onLogIn} />
      </Sliding>
      <Sliding element="formFooter" {...slideProps} style={{ marginTop: 20, marginBottom: FormFooterBottomOffset }}>
        <CoreView
          {...(isTextLarge
            ? ({ alignItems: 'flex-start', gap: 4 } as const)
            : ({
                height: FormFooterHeight,
                flexDirection: 'row',
                alignItems: 'center',
                justifyContent: 'space-between',
                // German words need all the room that a narrow phone has.
                gap: 4,
              } as const))}
        >
          <CoreCheckBox
            size="small"
            state={isRemembered ? 'checked' : 'unchecked'}
            onPress={() => setIsRemembered(!isRemembered)}
            flexShrink={1}
            centerCheckBoxVertically
            RightContentComponent={StayLoggedIn}
          />
          <LoginScreenFooterButton
            text={t('welcome.forgot-password')}
            textColor="brand"
            onPress={() => PasswordRecovery.open({ sourceUI: 'log-in-form', prefilledEmail: email.trim(), allowInput: true })}
          />
        </CoreView>
      </Sliding>
      <Captcha appearance="interaction-only" />
    </CredentialsForm>
  );
}

/**
 * Declared outside the form so that its identity stays the same: a component made anew in each
 * render would also be mounted anew each time.
 */
function StayLoggedIn() {
  const t = useTranslate();
  return (
    <CoreText.DescriptionRegular flexShrink={1} lineHeight={25}>
      {t('welcome.stay-logged-in')}
    </CoreText.DescriptionRegular>
  );
}
