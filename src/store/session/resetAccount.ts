import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getResetAccountCurrencies, resetAccount } from '@/core/api/sessionCalls';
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
    const result = await getResetAccountCurrencies.execute({});
    if (result.ok) setCustomerResetAccountCurrencies(result.data);
    else result.error.handle();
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
  const currencyChanged = getAccountCurrencyCode() !== code;
  const tradingType = getAccountTradingType();
  let result: Awaited<ReturnType<typeof resetAccount.execute>>;
  let isLoggedIn: boolean;
  // It would bring the new amounts before the new currency is known.
  const resumeWebSocket = suspendWebSocket('reset-account');
  try {
    result = await resetAccount.execute({ body: { amount, currencyCode: code } });
    // Without an answer nobody knows whether it happened.
    if (!result.ok && !isOutcomeUnknown(result.error)) throw result.error;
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
  if (!result.ok) throw result.error;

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
