import type { ViewInstance } from 'react-native';
import type * as phone from './biometrics';
import { getFocusedElement, holdFocusWithin } from './keyboardFocus';
import { getLaunchArgument } from './launchArguments';

// A browser has no such sensor. In its place somebody says whether it has recognised them; the web build has none at all.
// "?biometrics=fingerprint,face" names the sensors, "?biometrics=" none, and "not-enrolled" among them leaves them unused.

const getSensors = (): string[] => (__WEB_BUNDLE__ ? [] : (getLaunchArgument('biometrics') ?? 'face').split(','));

export const getBiometricKinds: typeof phone.getBiometricKinds = async () =>
  (['fingerprint', 'face', 'iris'] as const).filter((kind) => getSensors().includes(kind));

export const getHasEnrolledBiometrics: typeof phone.getHasEnrolledBiometrics = async () =>
  (await getBiometricKinds()).length > 0 && !getSensors().includes('not-enrolled');

export const identifyEnrolledBiometrics: typeof phone.identifyEnrolledBiometrics = async () =>
  (await getHasEnrolledBiometrics()) ? getSensors().join() : undefined;

let cancel = () => {};
export const cancelBiometricPrompt: typeof phone.cancelBiometricPrompt = () => cancel();

export const promptForBiometrics: typeof phone.promptForBiometrics = async ({ message, cancelLabel }) => {
  if ((await getBiometricKinds()).length === 0) return { success: false, error: 'not_available' };
  if (!(await getHasEnrolledBiometrics())) return { success: false, error: 'not_enrolled' };
  cancel();
  return new Promise((resolve) => {
    const prompt = document.createElement('div');
    prompt.role = 'alertdialog';
    prompt.ariaLabel = message;
    prompt.style.cssText = `position: fixed; inset: auto 0 24px; margin: auto; width: min(340px, calc(100% - 40px)); box-sizing: border-box;
      padding: 20px; border-radius: 24px; z-index: 1000; display: grid; gap: 10px; text-align: center; font: 17px system-ui;
      color-scheme: light dark; background: Canvas; color: CanvasText; box-shadow: 0 8px 40px rgb(0 0 0 / 40%)`;
    prompt.append(message);
    const answer = (outcome: phone.BiometricAnswer) => {
      releaseFocus();
      prompt.remove();
      resolve(outcome);
    };
    cancel = () => answer({ success: false, error: 'app_cancel' });
    const leave: phone.BiometricAnswer = { success: false, error: 'user_cancel', warning: cancelLabel };
    prompt.onkeydown = (event) => {
      if (event.key !== 'Escape') return;
      event.preventDefault();
      answer(leave);
    };
    const [yes, no] = document.documentElement.lang === 'de' ? ['Ja, das bin ich', 'Nicht erkannt'] : ['Yes, that’s me', 'Not recognised'];
    const outcomes: [string, phone.BiometricAnswer][] = [
      [yes, { success: true }],
      [no, { success: false, error: 'authentication_failed' }],
      [cancelLabel, leave],
    ];
    for (const [label, outcome] of outcomes) {
      const button = document.createElement('button');
      button.textContent = label;
      button.style.cssText = 'padding: 12px; border: 0; border-radius: 22px; font: inherit';
      button.onclick = () => answer(outcome);
      prompt.append(button);
    }
    document.body.append(prompt);
    const releaseFocus = holdFocusWithin(prompt as unknown as ViewInstance, getFocusedElement());
  });
};
