/*
 * Sends the body of one phase and sorts what comes back. The phase picks a submitter, unless the
 * sub-phase calls for the SIPP details alone, and the result ends in one of three ways: nothing on
 * success, a returned failure when the outcome is unknown, and a throw otherwise. The facts go to
 * the request builders as they come, so answers left behind must have been dropped before.
 */
import { logFirebaseEvent } from '@/core/analytics/firebase';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { AccountSetupPhase, AccountSetupSubPhase } from '@/core/schemas/accountSetup';
import { getAccountTradingType } from '@/store/customer/customer';
import type { SetupFacts } from '../answers/setupAnswers';
import { collectSippAcknowledgementConsent } from '../consents/collectSippAcknowledgementConsent';
import {
  useSubmitAccountDetailsPhaseMutation,
  useSubmitAppropriatenessTestPhaseMutation,
  useSubmitFinancialDetailsPhaseMutation,
  useSubmitPersonalDetailsMutation,
  useSubmitProductRelevancePhase,
  useSubmitSippPersonalDetails,
  useSubmitTermsAndPoliciesPhaseMutation,
} from '../setupEndpoints';
import { requestFieldDataGetters, setupRequests } from './setupRequests';

/**
 * What isOutcomeUnknown can judge, with a `handle` that is not called here but passed on to the
 * caller.
 */
type Failure = Parameters<typeof isOutcomeUnknown>[0] & { handle: () => void };
/** `error` is missing when the customer has declined. */
type Submission = { ok: true } | { ok: false; error?: Failure };

async function submitPersonalDetails(facts: SetupFacts): Promise<Submission> {
  const result = await useSubmitPersonalDetailsMutation.execute({ body: setupRequests.personalDetails(facts) });
  // The events below count accepted details only, so a failed attempt logs nothing.
  if (!result.ok) return result;
  // A CFD account logs both events, first its own and then the general one.
  if (getAccountTradingType() === 'CFD') logFirebaseEvent('orma_selected_trading_type_cfd');
  logFirebaseEvent('orma_selected_trading_type');
  return result;
}

/** The service may want more acknowledged than the documents say: then it is asked for, and all is sent again with it. */
async function submitTermsAndPolicies(facts: SetupFacts, consents: readonly string[] = []): Promise<Submission> {
  // Built anew on each round with the consents gathered so far: none at first, then one more after
  // each acceptance.
  const body = { agreedWith: requestFieldDataGetters.agreedWith(facts), consents: [...consents] };
  const result = await useSubmitTermsAndPoliciesPhaseMutation.execute({ body });
  // Success and failures of another kind go straight back; only a missing acknowledgement leads on
  // to the question.
  if (result.ok || result.error.type !== 'SippAcknowledgementRequired') return result;
  const { didAccept } = await collectSippAcknowledgementConsent();
  // The rounds end when the service accepts, when it fails in another way or when the customer
  // declines. Declining gives a failure without an error.
  return didAccept ? submitTermsAndPolicies(facts, [...consents, result.error.info.context.consent]) : { ok: false };
}

/**
 * The record type demands an entry for each phase, so a new phase won't compile until it has a
 * submitter.
 */
const submitters: Record<AccountSetupPhase, (facts: SetupFacts) => Promise<Submission>> = {
  PERSONAL_DETAILS: submitPersonalDetails,
  FINANCIAL_DETAILS: (facts) => useSubmitFinancialDetailsPhaseMutation.execute({ body: setupRequests.financialDetails(facts) }),
  ACCOUNT_DETAILS: (facts) => useSubmitAccountDetailsPhaseMutation.execute({ body: setupRequests.accountDetails(facts) }),
  PRODUCT_RELEVANCE: (facts) => useSubmitProductRelevancePhase.execute({ body: setupRequests.productRelevance(facts) }),
  APPROPRIATENESS_TEST: (facts) => useSubmitAppropriatenessTestPhaseMutation.execute({ body: setupRequests.appropriatenessTest(facts) }),
  TERMS_AND_POLICIES: submitTermsAndPolicies,
};

/** Sends the answers of a phase. Gives the failure of which nobody knows whether it is one; any other is thrown. */
export async function submitPhase(
  phase: AccountSetupPhase,
  subPhase: AccountSetupSubPhase | undefined,
  facts: SetupFacts,
): Promise<Failure | undefined> {
  // The sub-phase goes before the phase: with 'SIPP_DETAILS' the phase isn't looked at.
  const result: Submission =
    subPhase === 'SIPP_DETAILS'
      ? await useSubmitSippPersonalDetails.execute({ body: setupRequests.sippDetails(facts) })
      : await submitters[phase](facts);
  if (result.ok) return undefined;
  // A decline has no error to judge, so it passes this check and undefined is thrown below.
  if (result.error && isOutcomeUnknown(result.error)) return result.error;
  throw result.error;
}
