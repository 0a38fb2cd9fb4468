import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { api } from '@/core/api/api';
import { isApiError, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { fetchResetAccountCurrenciesLoader, resetAccountLoader, withLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import type { Currency } from '@/core/schemas/customer';
import { suspendWebSocket } from '@/core/socket/connection';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { delay } from '@/core/util/time';
import {
  forgetAccountData,
  getAccountCurrencyCode,
  getAccountTradingType,
  getAccountType,
  setCustomerResetAccountCurrencies,
} from '@/store/customer/customer';
import { handleError } from '@/store/customer/handleError';
import { getAmplitudeCurrencyPropertyKey } from '@/store/customer/logInEvents';
import { expireStoredLogIn } from '@/store/customer/storedLogIn';
import { delayUntilHeavyLoaderDismissed } from './heavyLoader';
import { reLogIn } from './session';

/** In which currencies a practice account can start again. */
export const fetchResetAccountCurrencies = (): Promise<void> =>
  withLoader(fetchResetAccountCurrenciesLoader, async () => {
    try {
      setCustomerResetAccountCurrencies(await api('getResetAccountCurrencies'));
    } catch (error) {
      handleError(error);
    }
  });

/** Starts the practice account anew with that much money. */
export const resetPracticeAccount = (request: { amount: number; currency: Currency }): Promise<void> =>
  withLoader(resetAccountLoader, async () => {
    try {
      await reset(request);
    } catch (error) {
      handleError(error);
    }
  });

/** Gives the failure after which nobody knows whether it happened. */
async function requestReset(body: { amount: number; currencyCode: string }): Promise<unknown> {
  try {
    await api('resetAccount', { body });
  } catch (error) {
    if (!isApiError(error) || !isOutcomeUnknown(error)) throw error;
    return error;
  }
}

async function reset({ amount, currency: { code, maxDemoResetSum = 0 } }: { amount: number; currency: Currency }): Promise<void> {
  if (getAccountType() !== 'DEMO') throw new Error('Only a practice account can start anew');
  const currencyChanged = getAccountCurrencyCode() !== code;
  const tradingType = getAccountTradingType();
  let failure: unknown;
  let isLoggedIn: boolean;
  // It would bring the new amounts before the new currency is known.
  const resumeWebSocket = suspendWebSocket('reset-account');
  try {
    failure = await requestReset({ amount, currencyCode: code });
    // The service takes a moment to write it.
    await delay(500);
    void expireStoredLogIn();
    // Neither the old positions nor the old amounts in the new currency may stay on display.
    forgetAccountData();
    // The new session shows what is true.
    isLoggedIn = await reLogIn();
  } finally {
    resumeWebSocket();
  }
  if (failure) throw failure;

  const propertyKey = tradingType && getAmplitudeCurrencyPropertyKey(tradingType, 'DEMO');
  if (propertyKey) Amplitude.setUserProperties({ [propertyKey]: code });
  AmplitudeLogger.logEvent('reset-account', { currencyChanged, resetAmount: amount, resetMaxAmount: maxDemoResetSum });
  if (!isLoggedIn) return;
  closeModallyPresentedUI();
  await delayUntilHeavyLoaderDismissed();
  void presentationFlyout.open({
    ImageComponent: PositiveImage,
    title: translate('reset-account.success'),
    primaryButton: { text: translate('UIControls.OKNoTranslation'), onPress: (close) => close() },
  });
}
