import { z } from 'zod';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { subscribeToPortfolioUpdates } from '@/core/socket/portfolioRooms';
import { continuePress } from '@/core/util/unansweredPresses';
import { registerPromoInterestBonusAttributedListener } from '@/features/promotions/promoCodes';
import { onMoneyMoved } from '@/store/account/movedMoney';
import { customerStateArch, getAccountCurrencyCode } from '@/store/customer/customer';
import { registerIntent } from '@/store/intents/intentKinds';
import { onReturnToApp } from '@/store/session/sessionSteps';
import './changeCurrencyFlyout';
import './exchangeFundsScreen';
import './exchange/exchangeFundsSuccessScreen';
import './howWeHoldYourCash';
import { interestOnCashSlice } from './interest/interestOnCashSlice';
import './potScreens';
import { interestOnCashPaymentDetailsScreen } from './interestOnCashScreens';
import { getAreWalletsFetched, getIsEligibleForWalletsStateless, walletsSlice } from './walletsSlice';

const { createNotReadyToTradeWallets, fetchWallets, resetWallets, seedWallets, setWallets } = walletsSlice.actions;
const seeding = () => import('./seedWallets');
const interest = () => import('./interest/interestOnCash');

export const wallets: Feature = {
  accountSlices: [walletsSlice, interestOnCashSlice],
  workflows: [
    createWorkflow({ on: fetchWallets, policy: 'latest', load: async () => (await seeding()).onFetchWallets }),
    createWorkflow({ on: seedWallets, policy: 'latest', load: async () => (await seeding()).onSeedWallets }),
    createWorkflow({
      on: createNotReadyToTradeWallets,
      policy: 'latest',
      load: async () => (await seeding()).onCreateNotReadyToTradeWallets,
    }),
    createWorkflow({
      on: interestOnCashSlice.actions.seedWallets,
      policy: 'first-only',
      load: async () => (await interest()).onSeedWallets,
    }),
    createWorkflow({
      on: interestOnCashSlice.actions.fetchPayments,
      policy: 'first-only',
      load: async () => (await interest()).onFetchPayments,
    }),
  ],
  start() {
    subscribeToPortfolioUpdates((update) => {
      // A ticket is told of them in an ISA, too, where nobody would keep them up to date: its cash is what the account has.
      if (update.wallets && getIsEligibleForWalletsStateless()) dispatch(setWallets(update.wallets));
    });
    // Of the same account: another wallet is the primary one then.
    customerStateArch.on('currencyCodeChanged', ({ value }) => {
      if (!value || !getReduxState(getAreWalletsFetched)) return;
      dispatch(resetWallets());
      dispatch(seedWallets({}));
    });
    for (const name of ['interestOnCashWelcome', 'interestOnCashDashboard']) {
      registerServiceTarget({
        name,
        params: z.object({ targetCurrency: z.string().optional() }),
        open: async (params, { sourceUI }) =>
          (await continuePress(import('./openInterestOnCash'))).openInterestOnCash({ ...params, sourceUI }),
      });
    }
    registerServiceTarget({
      name: interestOnCashPaymentDetailsScreen.id,
      params: z.object({ paymentId: z.string() }),
      open: (params) => interestOnCashPaymentDetailsScreen.open(params),
    });
    registerPromoInterestBonusAttributedListener(async () => {
      const { useGetInterestOnCashOverview } = await import('./interestEndpoints');
      (await import('./interestRates')).useGetInterestRates.invalidate({});
      await useGetInterestOnCashOverview.execute({ query: { currency: getAccountCurrencyCode() ?? 'GBP' } }, { staleAfterMs: 0 });
    });
    registerIntent('exchange', () => import('./exchange/exchangeFunds'));
    // It may have been switched on another device.
    onReturnToApp(async () => (await import('./interestEndpoints')).useGetInterestConfig.invalidate({}));
    onMoneyMoved(async ({ currencies }) => {
      if (currencies || getReduxState(getAreWalletsFetched)) (await import('./walletsEndpoint')).refetchWallets(currencies);
    });
  },
};
