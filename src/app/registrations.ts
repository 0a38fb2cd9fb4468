import type { Feature } from '@/core/centralStore/feature';
import { lazy } from '@/core/layout/lazy';
import { registerIntro, registerTabsFrame } from '@/core/layout/registry';
import { core } from '@/core/registerCore';
import { accountSetup } from '@/features/account-setup/registerAccountSetup';
import { accounts } from '@/features/accounts/registerAccounts';
import { authentication } from '@/features/authentication/registerAuthentication';
import { beneficiaries } from '@/features/beneficiaries/registerBeneficiaries';
import { cards } from '@/features/cards/registerCards';
import { cfdTrading } from '@/features/cfd-trading/registerCfdTrading';
import { charts } from '@/features/charts/registerCharts';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { deposits } from '@/features/deposits/registerDeposits';
import { flows } from '@/features/flows/registerFlows';
import { history } from '@/features/history/registerHistory';
import { home } from '@/features/home/registerHome';
import { instruments } from '@/features/instruments/registerInstruments';
import { notifications } from '@/features/notifications/registerNotifications';
import { payments } from '@/features/payments/registerPayments';
import { pieCreation } from '@/features/pie-creation/registerPieCreation';
import { pies } from '@/features/pies/registerPies';
import { portfolioTransfers } from '@/features/portfolio-transfers/registerPortfolioTransfers';
import { portfolio } from '@/features/portfolio/registerPortfolio';
import { priceAlerts } from '@/features/price-alerts/registerPriceAlerts';
import { promotions } from '@/features/promotions/registerPromotions';
import { search } from '@/features/search/registerSearch';
import { settings } from '@/features/settings/registerSettings';
import { shareLending } from '@/features/share-lending/registerShareLending';
import { signUp } from '@/features/sign-up/registerSignUp';
import { social } from '@/features/social/registerSocial';
import { support } from '@/features/support/registerSupport';
import { tax } from '@/features/tax/registerTax';
import { trading } from '@/features/trading/registerTrading';
import { verification } from '@/features/verification/registerVerification';
import { wallets } from '@/features/wallets/registerWallets';
import { watchlists } from '@/features/watchlists/registerWatchlists';
import { withdrawals } from '@/features/withdrawals/registerWithdrawals';
import { store } from '@/store/registerStore';
import { composePromotions } from './composePromotions';
import { appLinkWorkflow, startFollowingAppLinks } from './links/followAppLinks';
import { tappedPushWorkflow } from './session/followTappedPush';

const app: Feature = {
  workflows: [appLinkWorkflow, tappedPushWorkflow],
  start() {
    startFollowingAppLinks();
    composePromotions();
  },
};

/** Whatever the app is made of. Each gives one record: its slices, its workflows and what it starts. */
export const features: readonly Feature[] = [
  core,
  store,
  app,
  accountSetup,
  accounts,
  authentication,
  beneficiaries,
  cards,
  cfdTrading,
  charts,
  customerDetails,
  deposits,
  flows,
  history,
  home,
  instruments,
  notifications,
  payments,
  pieCreation,
  pies,
  portfolio,
  portfolioTransfers,
  priceAlerts,
  promotions,
  search,
  settings,
  shareLending,
  signUp,
  social,
  support,
  tax,
  trading,
  verification,
  wallets,
  watchlists,
  withdrawals,
];

registerIntro({ component: lazy(() => import('@/features/sign-up/WelcomeScreen').then((module) => module.WelcomeScreen)) });
registerTabsFrame(lazy(() => import('./tabs/TabsFrame').then((module) => module.TabsFrame)));
