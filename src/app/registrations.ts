import type { Feature } from '@/core/centralStore/feature';
import { setIconDrawings } from '@/core/ui/Icon';
import * as iconDrawings from '@/core/ui/iconDrawings';
import { accountSetup } from '@/features/account-setup/registerAccountSetup';
import { accounts } from '@/features/accounts/registerAccounts';
import { emailVerification } from '@/features/authentication/registerEmailVerification';
import { beneficiaries } from '@/features/beneficiaries/registerBeneficiaries';
import { cards } from '@/features/cards/registerCards';
import { cfdTrading } from '@/features/cfd-trading/registerCfdTrading';
import { charts } from '@/features/charts/registerCharts';
import { customerDetails } from '@/features/customer-details/registerCustomerDetails';
import { deposits } from '@/features/deposits/registerDeposits';
import { history } from '@/features/history/registerHistory';
import { home } from '@/features/home/registerHome';
import { instrumentPage } from '@/features/instrument-page/registerInstrumentPage';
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
import { social } from '@/features/social/registerSocial';
import { support } from '@/features/support/registerSupport';
import { tax } from '@/features/tax/registerTax';
import { trading } from '@/features/trading/registerTrading';
import { verification } from '@/features/verification/registerVerification';
import { wallets } from '@/features/wallets/registerWallets';
import { watchlists } from '@/features/watchlists/registerWatchlists';
import { withdrawals } from '@/features/withdrawals/registerWithdrawals';
import { account } from '@/store/registerAccount';
import { setAfterLogIn } from '@/store/session/session';
import { composePromotions } from './composePromotions';
import { afterLogIn } from './session/afterLogIn';
import { startRememberingCustomer } from './session/rememberCustomer';

/**
 * Whatever the app is made of, but for what shows the way in. Each gives one record: its slices, its workflows and what it starts.
 * Loaded by `startUp/loadFeatures.ts`.
 */
export const features: readonly Feature[] = [
  account,
  { start: () => setIconDrawings(iconDrawings) },
  { start: () => setAfterLogIn(afterLogIn) },
  { start: startRememberingCustomer },
  { start: composePromotions },
  accountSetup,
  accounts,
  beneficiaries,
  cards,
  cfdTrading,
  charts,
  customerDetails,
  deposits,
  emailVerification,
  history,
  home,
  instrumentPage,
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
  social,
  support,
  tax,
  trading,
  verification,
  wallets,
  watchlists,
  withdrawals,
];
