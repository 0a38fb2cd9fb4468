/*
 * Gathers the state of an open account setup, the customer's records and the service's progress
 * into one plain object, from which the way through the flow can be decided. The saved answers are
 * read first, because country, dealer and tax questions derive from them; stored records only fill
 * in what the customer hasn't answered. Accounts are loaded, where needed, before the synchronous
 * checks that read them from the cache. Without a dealer, or when the accounts can't be loaded, it
 * throws instead of returning partial facts.
 */
import type { TradingType } from '@/core/schemas/accountKinds';
import type { AccountSetupPhase } from '@/core/schemas/accountSetup';
import { getTaxIdQuestions } from '@/features/customer-details/taxIdentifiers';
import { assertIsFlow } from '@/features/flows/flowsSlice';
import type { OpenFlowState } from '@/features/flows/flowState';
import { getAccountCurrencyCode, getCustomerOnboardingDealer } from '@/store/customer/customer';
import { getCachedCustomerAccounts, retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { fetchOrReuseCustomerCountryOfResidence } from '@/store/customer/fetchOrReuseCustomerCountryOfResidence';
import { accountProgress, selectCurrentAccountProgressStep } from '@/store/onboarding/accountProgress';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import {
  canAnswerProductRelevanceCFDQuestionsDuringKYC,
  canAnswerProductRelevanceInvestmentQuestionsDuringKYC,
  canAnswerProductRelevanceSIPPQuestionsDuringKYC,
} from '../recheck/productRelevance';
import { fetchOrReuseCountries } from '../setupData';
import { type SetupAnswers, type SetupFacts, getPrimaryNationality } from './setupAnswers';

/** What the customer has answered, asked for now or not. */
export const getSetupAnswers = ({ visitedSteps }: OpenFlowState): SetupAnswers =>
  Object.fromEntries(accountSetupSteps.names.map((name) => [name, visitedSteps[accountSetupSteps.toStepId(name)]?.output]));

/** Who has another account as well has nothing but a cash ISA no more. */
const isCashIsaOnlyDuringFinancialDetailsPhase = (tradingType: TradingType): boolean =>
  tradingType === 'CASH_ISA' && !getCachedCustomerAccounts()?.LIVE.some((account) => account.tradingType !== 'CASH_ISA');

/** The phase that the service waits for. */
export function getPhaseOfService(): AccountSetupPhase | undefined {
  // Reads the cache alone and requests nothing. An undefined phase therefore means either that no
  // progress is cached yet or that the current step is another one than SETUP.
  const progress = accountProgress.getCachedValue();
  const step = progress && selectCurrentAccountProgressStep(progress);
  return step?.name === 'SETUP' ? step.additionalDetails.phase : undefined;
}

/** Gathers what the way through the flow depends on. Steps read the customer's country and dealer from here too. */
export async function readSetupFacts(state: OpenFlowState): Promise<SetupFacts> {
  // The parameter admits the state of other flows too, while the fields read below belong to this
  // one.
  assertIsFlow(state, 'account-setup');
  const { mode, modeParams, riskWarningMessage } = state.customFlowSaveableData;
  const { coolingOffDeadline, coolingOffReason, coolingOffVideoConfigurations } = state.customFlowData.external;
  const { tradingType } = modeParams;
  const answers = getSetupAnswers(state);
  const countries = await fetchOrReuseCountries();
  // An answer given in this flow wins over the stored residence, which is asked for only when
  // there is no such answer.
  const countryCode = answers.countries?.countryCode ?? (await fetchOrReuseCustomerCountryOfResidence());
  // Three sources in order: the dealer saved with the country answer, the dealer listed for the
  // country, the customer's own. Someone without a country answer who lives in a listed country
  // gets that country's dealer; if the list lacks the country, their own dealer counts.
  const dealer = answers.countries?.dealer ?? countries[countryCode ?? '']?.dealer ?? getCustomerOnboardingDealer();
  if (!dealer) throw new Error('The account setup has no dealer');
  // Which questions follow depends on the customer's other accounts.
  if ((mode === 'cdd-recheck' || tradingType === 'CASH_ISA') && !getCachedCustomerAccounts()) {
    // The result is checked for failure only, as the facts below read the cache. With no accounts
    // cached, a CASH_ISA customer would count as having nothing else, even if they also held
    // another account.
    const accounts = await retrieveCustomerAccounts();
    if (!accounts.ok) throw accounts.error;
  }
  // A reason without a deadline is enough here, whereas isRecheckCoolingOff needs the deadline. A
  // recheck with only a reason thus has coolingOff set and isRecheckCoolingOff false.
  const isCoolingOff = Boolean(coolingOffDeadline || coolingOffReason);
  return {
    mode,
    tradingType,
    isPensionDetailsOnly: modeParams.currentSubPhase === 'SIPP_DETAILS',
    countryCode,
    dealer,
    countries,
    answers,
    taxIdQuestions: getTaxIdQuestions({ nationality: getPrimaryNationality(answers), residence: answers['tax-country'] }),
    accountCurrency: getAccountCurrencyCode(),
    phase: getPhaseOfService(),
    coolingOff: isCoolingOff ? { reason: coolingOffReason, hasVideos: Boolean(coolingOffVideoConfigurations) } : undefined,
    hasRiskWarning: Boolean(riskWarningMessage),
    hasOnlyCashIsa: isCashIsaOnlyDuringFinancialDetailsPhase(tradingType),
    canAnswerFor: {
      invest: canAnswerProductRelevanceInvestmentQuestionsDuringKYC(),
      sipp: canAnswerProductRelevanceSIPPQuestionsDuringKYC(),
      cfd: canAnswerProductRelevanceCFDQuestionsDuringKYC(),
    },
    isRecheckCoolingOff: mode === 'cdd-recheck' && Boolean(coolingOffDeadline),
  };
}
