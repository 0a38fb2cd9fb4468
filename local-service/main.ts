import { answerAccounts } from './features/accounts';
import { answerAccountSetup } from './features/accountSetup';
import { answerAiAnalysis } from './features/aiAnalysis';
import { answerBank } from './features/bank';
import { answerBeneficiaries } from './features/beneficiaries';
import { answerCalendar } from './features/calendar';
import { answerCaptcha } from './features/captcha';
import { answerCards } from './features/cards';
import { answerCardSpending } from './features/cardSpending';
import { answerCfdHistory } from './features/cfdHistory';
import { answerCfdTrading } from './features/cfdTrading';
import { answerCharts } from './features/charts';
import { answerClosing } from './features/closing';
import { answerCompanies } from './features/companies';
import { answerComplexInstruments } from './features/complexInstruments';
import { answerControls } from './features/controls';
import { answerCryptoOrders } from './features/cryptoOrders';
import { answerExchange } from './features/currencyExchange';
import { answerCustomerDetails } from './features/customerDetails';
import { answerDepositDeclarations } from './features/depositDeclarations';
import { answerDeposits } from './features/deposits';
import { answerDocumentCentre } from './features/documentCentre';
import { answerDocumentHandOver } from './features/documentHandOver';
import { answerDocuments } from './features/documents';
import { answerExtendedHours } from './features/extendedHours';
import { answerGermanTaxes } from './features/germanTaxes';
import { answerHistory } from './features/history';
import { answerIdentityChecks } from './features/identityChecks';
import { answerInstrumentLists } from './features/instrumentLists';
import { answerInstrumentNews } from './features/instrumentNews';
import { answerInstruments } from './features/instruments';
import { answerInterest } from './features/interest';
import { answerInviteAFriend } from './features/inviteAFriend';
import { answerIsaDeclarations } from './features/isaDeclarations';
import { answerLinks } from './features/links';
import { answerMessages } from './features/messages';
import { answerMoveFunds } from './features/moveFunds';
import { answerPasscode } from './features/passcode';
import { answerPasswords } from './features/passwords';
import { answerPayments } from './features/payments';
import { answerPies } from './features/pies';
import { answerPortfolio } from './features/portfolio';
import { answerPreferences } from './features/preferences';
import { answerPriceAlerts } from './features/priceAlerts';
import { answerProAccount } from './features/proAccount';
import { answerPromotions } from './features/promotions';
import { answerPublicApi } from './features/publicApi';
import { answerReadyMadePies } from './features/readyMadePies';
import { answerRecurringPayments } from './features/recurringPayments';
import { answerSearch } from './features/search';
import { answerSession } from './features/session';
import { answerSettings } from './features/settings';
import { answerShareLending } from './features/shareLending';
import { answerSignUp } from './features/signUp';
import { answerSocialCommunities } from './features/socialCommunities';
import { answerSocialMessages } from './features/socialMessages';
import { answerSocialNews } from './features/socialNews';
import { answerSocialNotifications } from './features/socialNotifications';
import { answerSocialPies } from './features/socialPies';
import { answerSocialProfiles } from './features/socialProfiles';
import { answerSourceOfWealth } from './features/sourceOfWealth';
import { answerSupportDesk } from './features/supportDesk';
import { answerTexts } from './features/texts';
import { answerTrading } from './features/trading';
import { answerTransfers } from './features/transfers';
import { answerTwoFactor } from './features/twoFactor';
import { answerValueChart } from './features/valueChart';
import { answerVerification } from './features/verification';
import { answerVideos } from './features/videos';
import { answerWallets } from './features/wallets';
import { answerWithdrawals } from './features/withdrawals';
import { answerWrappers } from './features/wrappers';
import { createService } from './service';

const port = Number(process.env.PORT ?? 4010);
/** For tests of what comes at a certain hour. */
const ahead = process.env.CLOCK ? Date.parse(process.env.CLOCK) - Date.now() : 0;
const service = createService({ seed: Number(process.env.SEED ?? 1), now: () => Date.now() + ahead });

for (const answer of [
  answerTexts,
  answerCaptcha,
  answerSession,
  answerTwoFactor,
  answerPasscode,
  answerPasswords,
  answerSignUp,
  answerLinks,
  answerDocuments,
  answerDocumentCentre,
  answerAccounts,
  answerClosing,
  answerProAccount,
  answerAccountSetup,
  answerComplexInstruments,
  answerVerification,
  answerDocumentHandOver,
  answerSourceOfWealth,
  answerIdentityChecks,
  answerCalendar,
  answerCompanies,
  answerControls,
  answerCustomerDetails,
  answerPreferences,
  answerPublicApi,
  answerInstruments,
  answerInstrumentLists,
  answerExtendedHours,
  answerCharts,
  answerSearch,
  answerWrappers,
  answerBeneficiaries,
  answerGermanTaxes,
  answerTransfers,
  // What it writes comes before everything else that is in the accounts.
  answerHistory,
  answerPortfolio,
  answerShareLending,
  answerValueChart,
  answerAiAnalysis,
  answerPriceAlerts,
  answerTrading,
  answerCryptoOrders,
  answerCfdTrading,
  answerCfdHistory,
  answerWallets,
  answerCards,
  answerMessages,
  answerSupportDesk,
  answerPayments,
  answerRecurringPayments,
  answerBank,
  answerPies,
  answerReadyMadePies,
  answerSocialProfiles,
  answerSocialMessages,
  answerSocialNews,
  answerInstrumentNews,
  answerSocialCommunities,
  answerSocialPies,
  answerSocialNotifications,
  answerCardSpending,
  answerDeposits,
  answerDepositDeclarations,
  answerIsaDeclarations,
  answerExchange,
  answerMoveFunds,
  answerWithdrawals,
  answerInterest,
  answerPromotions,
  answerInviteAFriend,
  answerSettings,
  answerVideos,
])
  answer(service);

// Their accounts would have one ledger.
if (new Set(service.customers.map(({ id }) => id)).size < service.customers.length) throw new Error('Two customers have one id');

setInterval(() => service.market.step(), 500);

/** Whoever is told this machine's address in the network may come from there; nobody else does. */
const host = process.env.EXPO_PUBLIC_LOCAL_HOST ? undefined : '127.0.0.1';
export const { server } = service;
server.listen(port, host, () => {
  const address = server.address();
  console.log(`The local service answers at http://localhost:${typeof address === 'object' ? address?.port : port}`);
});
