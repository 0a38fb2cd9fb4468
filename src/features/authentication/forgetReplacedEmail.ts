import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { isEmailToVerify } from './email-verification/emailToVerify';

/** Nobody is told which address has taken the place of another. The form to log in keeps only one that was chosen on this device. */
export function forgetReplacedEmail(): void {
  if (!isEmailToVerify(appLocalStorage.get('lastLogInEmail'))) void appLocalStorage.set('lastLogInEmail', undefined);
}
