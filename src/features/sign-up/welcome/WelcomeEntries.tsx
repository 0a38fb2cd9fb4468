/*
 * Offers sign-up and log-in as two elements that Sliding moves out by the same slide value.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CreateAccountButton } from './CreateAccountButton';
import { LoginScreenFooterButton } from './LoginScreenFooterButton';
import { type SlideProps, Sliding } from './Sliding';
import { LoginFormConstants } from './welcomeLayout';

/**
 * The log-in entry takes up FormFooterHeight and its own offset beneath; the upper button's margin
 * is what remains of ButtonBottomOffset, so that button sits exactly this far above the bottom.
 */
const { ButtonBottomOffset, FormFooterBottomOffset, FormFooterHeight } = LoginFormConstants;

/** The two ways on for a newcomer. */
export function WelcomeEntries({ onLogInPress, ...slideProps }: SlideProps & { onLogInPress: () => void }) {
  const t = useTranslate();
  return (
    <>
      <Sliding
        element="createAccountButton"
        {...slideProps}
        style={{ marginBottom: ButtonBottomOffset - FormFooterBottomOffset - FormFooterHeight }}
      >
        <CreateAccountButton />
      </Sliding>
      <Sliding element="logInEntry" {...slideProps} style={{ marginBottom: FormFooterBottomOffset, alignItems: 'center' }}>
        <LoginScreenFooterButton text={t('LoginViewController.title')} onPress={onLogInPress} />
      </Sliding>
    </>
  );
}
