/*
 * Looks up the app's native module; null where the build lacks it. Callers must check the optional
 * methods too before calling them.
 */
import { requireOptionalNativeModule } from 'expo';

type PhoneModule = {
  identifyEnrolledBiometrics: () => Promise<string | null>;
  /** An iPhone's. */
  forgetHttpAnswers?: () => Promise<void>;
  /** Android's. */
  setNavigationBarButtons?: (style: 'light' | 'dark') => Promise<void>;
};

/** What stands in `modules/phone`. */
export const getPhoneModule = (): PhoneModule | null => requireOptionalNativeModule<PhoneModule>('ZelvioPhone');
