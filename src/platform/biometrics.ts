import * as LocalAuthentication from 'expo-local-authentication';
import { Platform } from 'react-native';
import { getPhoneModule } from './phoneModule';

export type BiometricKind = 'fingerprint' | 'face' | 'iris';

export type BiometricAnswer =
  | { success: true }
  /** "user_cancel", "not_enrolled", "lockout" and the like; `warning` is what the platform adds in words. */
  | { success: false; error: string; warning?: string };

const kinds: Record<LocalAuthentication.AuthenticationType, BiometricKind> = {
  [LocalAuthentication.AuthenticationType.FINGERPRINT]: 'fingerprint',
  [LocalAuthentication.AuthenticationType.FACIAL_RECOGNITION]: 'face',
  [LocalAuthentication.AuthenticationType.IRIS]: 'iris',
};

/** What the device has a sensor for, whether its owner has set it up or not. */
export const getBiometricKinds = async (): Promise<BiometricKind[]> =>
  (await LocalAuthentication.supportedAuthenticationTypesAsync()).map((type) => kinds[type]);

/** A photo deceives the faces that Android calls weak: those don't count. */
export const getHasEnrolledBiometrics = async (): Promise<boolean> =>
  (await LocalAuthentication.getEnrolledLevelAsync()) === LocalAuthentication.SecurityLevel.BIOMETRIC_STRONG;

/** Stands for the fingers and faces that the phone knows: another text as soon as one is added. Nothing while it can't tell. */
export const identifyEnrolledBiometrics = async (): Promise<string | undefined> =>
  (await getPhoneModule()
    ?.identifyEnrolledBiometrics()
    .catch(() => null)) ?? undefined;

/** The system's own prompt. The code of the phone itself doesn't count. */
export async function promptForBiometrics({ message, cancelLabel }: { message: string; cancelLabel: string }): Promise<BiometricAnswer> {
  const options = {
    promptMessage: message,
    cancelLabel,
    fallbackLabel: '',
    disableDeviceFallback: true,
    biometricsSecurityLevel: 'strong' as const,
  };
  const answer = await LocalAuthentication.authenticateAsync(options);
  // Android names the button that was pressed. An iPhone doesn't, but has no other way to leave the prompt.
  const isLeftByButton = Platform.OS === 'ios' && !answer.success && answer.error === 'user_cancel';
  return isLeftByButton ? { ...answer, warning: cancelLabel } : answer;
}

/** Only Android lets an app take the prompt away. */
export const cancelBiometricPrompt = (): void => void LocalAuthentication.cancelAuthenticate().catch(() => {});
