import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { api } from '@/core/api/api';
import { isApiError, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import type { Currency } from '@/core/schemas/customer';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { delay } from '@/core/util/time';
import {
  forgetAccountData,
  getAccountCurrencyCode,
  getAccountTradingType,
  getAccountType,
  setCustomerResetAccountCurrencies,
} from './customer';
import { handleError } from './handleError';
import { delayUntilHeavyLoaderDismissed } from './heavyLoader';
import { fetchResetAccountCurrenciesLoader, resetAccountLoader, withLoader } from './loaders';
import { getAmplitudeCurrencyPropertyKey } from './logInEvents';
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

async function reset({ amount, currency: { code, maxDemoResetSum = 0 } }: { amount: number; currency: Currency }): Promise<void> {
  if (getAccountType() !== 'DEMO') throw new Error('Only a practice account can start anew');
  let failure: unknown;
  try {
    await api('resetAccount', { body: { amount, currencyCode: code } });
  } catch (error) {
    // It may have happened all the same: the new session shows what is true.
    if (!isApiError(error) || !isOutcomeUnknown(error)) throw error;
    failure = error;
  }
  // The service takes a moment to write it.
  await delay(500);
  const currencyChanged = getAccountCurrencyCode() !== code;
  const tradingType = getAccountTradingType();
  void appLocalStorage.resetToDefault('cachedLoginResponse');
  // Neither the old positions nor the old amounts in the new currency may stay on display.
  forgetAccountData();
  const isLoggedIn = await reLogIn();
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
