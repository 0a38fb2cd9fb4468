import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { waitForLocalStorageInit } from '@/core/storage/localStorageClient';
import { createTransaction, setCrashReportUser } from './crashReporter';

/** Runs from the loading of this module until the start-up finishes it. */
export const appStartTransaction = createTransaction('appColdStart', { samplingRate: 0.001, isUnderGlobalRoot: true });

/** Reports between the start and the log-in belong to whoever was logged in last. */
export async function identifyCrashReportUser(): Promise<void> {
  await waitForLocalStorageInit();
  const cached = appLocalStorage.get('cachedLoginResponse');
  if (cached) setCrashReportUser(cached.loginResponse);
}
