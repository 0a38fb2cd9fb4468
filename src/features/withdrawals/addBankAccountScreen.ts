/*
 * Registers the screen that offers ways to add a bank account and the one for manual entry. Both
 * load what they need in `onWillOpen`, whose `continue` decides whether the screen opens. Contents
 * and endpoints are imported on demand.
 */
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { continuePress } from '@/core/util/unansweredPresses';
import { withdrawalConnectBankAccountAuthScreen } from './connect-bank/connectBankAccountScreens';

type Params = { currency: string };

export const withdrawalAddBankAccountManualScreen = registerScreen<Params>({
  id: 'withdrawalAddBankAccountManual',
  header: { getTitle: (translate) => translate('WithdrawFundsViewController.title') },
  content: lazy(() =>
    import('./add-bank-account/AddBankAccountManualScreenContent').then((module) => module.AddBankAccountManualScreenContent),
  ),
  // Fetches the same query that the content reads, so the form has its input types when it
  // appears. On failure the error is handled and the screen stays shut.
  async onWillOpen({ currency }) {
    const { useGetWithdrawalAccountDetails } = await continuePress(import('./withdrawalEndpoints'));
    const details = await coverWhileSlow(useGetWithdrawalAccountDetails.execute({ query: { currency } }));
    if (!details.ok) details.error.handle();
    return { continue: details.ok };
  },
});

/**
 * Keyed by the option values of the service. Both the list of options and the shortcut for a
 * single option look up their screen here.
 */
export const addBankAccountScreens = {
  TRUE_LAYER: withdrawalConnectBankAccountAuthScreen,
  MANUAL_BANK_ACCOUNT: withdrawalAddBankAccountManualScreen,
};

/** Adds an account that money in this currency can be paid out to. Where there is one way only, that opens in its place. */
export const withdrawalAddBankAccountScreen = registerScreen<Params>({
  id: 'withdrawalAddBankAccount',
  header: { getTitle: (translate) => translate('WithdrawFundsViewController.title') },
  content: lazy(() => import('./add-bank-account/AddBankAccountScreenContent').then((module) => module.AddBankAccountScreenContent)),
  async onWillOpen(params, options) {
    const { useGetAddWithdrawalBankAccountOptions } = await continuePress(import('./addBankAccountOptions'));
    const ways = await useGetAddWithdrawalBankAccountOptions.execute({});
    if (!ways.ok) {
      ways.error.handle();
      return { continue: false };
    }
    const [only, ...others] = ways.data;
    // With no options the screen opens too, and its content says that there are none. With two it
    // opens to let the customer choose.
    if (!only || others.length > 0) return { continue: true };
    // The original parameters and opening options are handed on, and `continue: false` then keeps
    // the list itself from opening as well.
    await addBankAccountScreens[only].open(params, options);
    return { continue: false };
  },
});
