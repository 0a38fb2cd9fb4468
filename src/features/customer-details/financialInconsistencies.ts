/*
 * Has the service look for a contradiction in a set of answers, and asks the customer to confirm
 * the one it reports. The check runs first, then the caller may wave the finding through, and only
 * then does the warning open. An `ok` result doesn't mean consent: callers have to look at
 * `confirmedInconsistency` before they go on. Acceptance is recorded with the service only on
 * request.
 */
import { z } from 'zod';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { translate } from '@/core/l10n/translate';
import { DealerSchema } from '@/core/schemas/accountKinds';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { type Result, err, ok } from '@/core/util/result';
import { getCustomerDealer } from '@/store/customer/customer';
import { confirmWarning } from './financial-details/confirmWarning';
import { type FinancialDetailsAnswer, FinancialDetailsAnswerSchema } from './financialDetails';

/** In what an answer contradicts the others, or the product. */
export const inconsistencies = [
  'deposits-higher-than-net-worth',
  'sof-salary-but-not-employed',
  'vulnerability',
  'negative-target-market',
  'loan-risk-warning',
  'deposit-flow-country-different-from-residency',
  'low-risk-tolerance-for-cfd',
  'investment-goals-for-cfd',
  'investment-goals-for-sipp',
  'high-risk-tolerance-for-sipp',
] as const;
/**
 * A value outside the list is read as "UNKNOWN" instead of failing the whole response.
 */
export const InconsistencySchema = safeStringUnion(inconsistencies);
export type Inconsistency = z.infer<typeof InconsistencySchema>;

/**
 * Declared as read access although it is a POST: the answers travel in the body to be checked. At
 * most one inconsistency comes back.
 */
export const useValidateFinancialDetailsInconsistenciesMutation = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'validateFinancialDetailsInconsistencies',
      method: 'POST',
      path: '/rest/customers/v1/financial-details/inconsistencies/validate',
      payload: { query: { dealer: DealerSchema }, body: z.object({ answers: z.array(FinancialDetailsAnswerSchema) }) },
      response: z.object({ inconsistency: InconsistencySchema.optional() }),
    },
  },
});

export const useLogInconsistencyAccepted = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'logInconsistencyAccepted',
      method: 'POST',
      path: '/rest/onboarding/v1/inconsistencies',
      payload: { body: z.object({ inconsistency: InconsistencySchema }) },
    },
    options: { isIdempotent: true },
  },
});

/**
 * The customer's choice exists only where there was something to ask, so check
 * `hasInconsistencies` first. False also covers findings that were skipped or unknown.
 */
export type InconsistencyOutcome =
  | { hasInconsistencies: false }
  | { hasInconsistencies: true; confirmedInconsistency: boolean; inconsistency: Inconsistency };

type Options = {
  /** During account setup the customer's dealer follows from their country. */
  dealer?: z.infer<typeof DealerSchema>;
  /**
   * Returning true suppresses the warning, and the outcome then reads as if nothing had been
   * found.
   */
  canSkipInconsistency?: (inconsistency: Inconsistency) => boolean;
  /**
   * Off unless set. It governs only the record kept by the service: the analytics events are
   * logged either way.
   */
  canLogInconsistencyAccepted?: boolean;
};

/** Asks the customer about an answer that doesn't go with the others. Without an `ok` nobody could ask, and they have been told. */
export async function checkForFinancialDetailsInconsistencies(
  answers: readonly FinancialDetailsAnswer[],
  { dealer = getCustomerDealer(), canSkipInconsistency, canLogInconsistencyAccepted }: Options = {},
): Promise<Result<InconsistencyOutcome, undefined>> {
  // The default applies when no dealer is passed. If the customer has none either, no request is
  // made.
  if (!dealer) return err(undefined);
  const result = await useValidateFinancialDetailsInconsistenciesMutation.execute({ query: { dealer }, body: { answers: [...answers] } });
  if (!result.ok) {
    // The error is dealt with here, which is why callers get an `err` without any details.
    result.error.handle();
    return err(undefined);
  }
  const { inconsistency } = result.data;
  // With "loan-risk-warning" and a `canSkipInconsistency` that returns true for it, this ends with
  // `hasInconsistencies: false` and no flyout. "UNKNOWN" names no particular contradiction to ask
  // about.
  if (!inconsistency || inconsistency === 'UNKNOWN' || canSkipInconsistency?.(inconsistency)) return ok({ hasInconsistencies: false });

  AmplitudeLogger.logEvent('account-setup-inconsistency-flyout-open', { inconsistency });
  const confirmedInconsistency = await confirmWarning(translate(`account-setup.inconsistency.${inconsistency}.message.v2`) ?? '');
  if (confirmedInconsistency) {
    AmplitudeLogger.logEvent('account-setup-inconsistency-flyout-acknowledged', { inconsistency });
    // Not awaited: the outcome is returned whether or not the record has arrived.
    if (canLogInconsistencyAccepted) void useLogInconsistencyAccepted.execute({ body: { inconsistency } });
  }
  // Going back lands here too, as an `ok` with `confirmedInconsistency` false.
  return ok({ hasInconsistencies: true, confirmedInconsistency, inconsistency });
}
