import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor, getExceptionName } from '@/core/api/endpointErrors';
import type { EndpointDescription, ErrorDescriptors, PayloadSchemas } from '@/core/api/endpointTypes';
import { translateIfComplete } from '@/core/l10n/translate';
import { AppropriatenessRetestStateSchema } from '@/core/schemas/accountSetup';
import { CddRecheckDetailsSchema } from '@/core/schemas/cddRecheck';
import { businessException } from '@/core/schemas/exceptions';
import { showAlert } from '@/core/ui/components/alerts';
import { uncapitalise } from '@/core/util/text';
import {
  AccountSetupAccountDetailsPhaseSchema,
  AccountSetupAppropriatenessTestPhaseSchema,
  AccountSetupFinancialDetailsPhaseSchema,
  AccountSetupPersonalDetailsPhaseSchema,
  AccountSetupProductRelevancePhaseSchema,
  AccountSetupSippDetailsSchema,
  AccountSetupTermsAndPoliciesPhaseSchema,
  AppropriatenessRetestFinalRequestPayloadSchema,
} from '@/features/customer-details/accountSetupPhases';

/** The answers are complete, but the service doesn't take them: sent once more, they would be refused again. */
const describeRefusal = (key: string) =>
  createEndpointErrorDescriptor({
    schema: z.unknown(),
    statusCode: 400,
    handle: (info) => showAlert(translateIfComplete([`BusinessException.${uncapitalise(getExceptionName(info) ?? '')}`, key], {}) ?? ''),
  });

/** Whether somebody born that day may be a customer. */
export const useValidateBirthday = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'validateBirthday',
      method: 'POST',
      path: '/rest/customers/v1/date-of-birth/validate',
      payload: { body: z.string() },
      errors: { Refused: describeRefusal('ORMA.refused.date-of-birth') },
    },
  },
});

export const useAcknowledgeFraudWarning = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'acknowledgeFraudWarning', method: 'POST', path: '/rest/consents/v1/fraud-warning' },
    options: { isIdempotent: true },
  },
});

/** That the customer acts on their own account, and for nobody else. */
export const useConsentBeneficialOwnership = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'consentBeneficialOwnership', method: 'POST', path: '/rest/consents/v1/account-beneficial-ownership' },
    options: { isIdempotent: true },
  },
});

/** Each phase of the account setup is sent as a whole. Who gets no answer may go on once more: where they stand is asked before. */
const createPhaseEndpoint = <Payload extends PayloadSchemas, Errors extends ErrorDescriptors = {}>(
  route: Omit<EndpointDescription<Payload, z.ZodUnknown, Errors>['route'], 'method'>,
) =>
  createUseMutationEndpoint({
    endpoint: { route: { ...route, method: 'POST' }, options: { baseUrl: BaseUrlPresets.getLiveBaseUrl, isIdempotent: true } },
  });

export const useSubmitPersonalDetailsMutation = createPhaseEndpoint({
  name: 'submitPersonalDetails',
  path: '/rest/v1/customers/personal-details',
  payload: { body: AccountSetupPersonalDetailsPhaseSchema },
  errors: { Refused: describeRefusal('ORMA.refused.personal-details') },
});

export const useSubmitSippPersonalDetails = createPhaseEndpoint({
  name: 'submitSippPersonalDetails',
  path: '/rest/v1/customers/personal-details/sipp-details',
  payload: { body: AccountSetupSippDetailsSchema },
});

export const useSubmitFinancialDetailsPhaseMutation = createPhaseEndpoint({
  name: 'submitFinancialDetails',
  path: '/rest/v1/customers/financial-details',
  payload: { body: AccountSetupFinancialDetailsPhaseSchema },
});

export const useSubmitAccountDetailsPhaseMutation = createPhaseEndpoint({
  name: 'useSubmitAccountDetails',
  path: '/rest/v1/customers/accounts/details',
  payload: { body: AccountSetupAccountDetailsPhaseSchema },
});

export const useSubmitProductRelevancePhase = createPhaseEndpoint({
  name: 'submitProductRelevancePhase',
  path: '/rest/v1/customers/accounts/product-relevance',
  payload: { body: AccountSetupProductRelevancePhaseSchema },
});

export const useSubmitAppropriatenessTestPhaseMutation = createPhaseEndpoint({
  name: 'submitAppropriatenessTest',
  path: '/rest/v1/customers/accounts/appropriateness-test',
  payload: { body: AccountSetupAppropriatenessTestPhaseSchema },
});

export const useSubmitTermsAndPoliciesPhaseMutation = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitTermsAndPolicies',
      method: 'POST',
      path: '/rest/v1/customers/accounts/terms-and-policies',
      payload: { body: AccountSetupTermsAndPoliciesPhaseSchema },
      errors: {
        /** The customer has to acknowledge what a pension is first. */
        SippAcknowledgementRequired: createEndpointErrorDescriptor({
          schema: businessException('ConsentRequiredException', { consent: z.literal('sipp_acknowledgement') }),
        }),
      },
    },
    options: { isIdempotent: true },
  },
});

export const useSubmitAppropriatenessRetestDataMutation = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitAppropriatenessRetestData',
      method: 'PUT',
      path: '/rest/customers/old-appropriateness-test',
      payload: { body: AppropriatenessRetestFinalRequestPayloadSchema },
    },
    options: { isIdempotent: true },
  },
});

/** Whether the customer has to take the test for CFDs again, and until when. */
export const getAppropriatenessRetestState = createEndpoint({
  access: 'read',
  route: {
    name: 'getAppropriatenessRetestState',
    method: 'GET',
    path: '/rest/customers/appropriateness-retest',
    response: AppropriatenessRetestStateSchema,
  },
});

/** What is on record of a customer whose due diligence is repeated. */
export const getCddRecheckDetails = createEndpoint({
  access: 'read',
  route: {
    name: 'getCddRecheckDetails',
    method: 'GET',
    path: '/rest/customers/v1/verification-rechecks/details',
    response: CddRecheckDetailsSchema,
  },
});

export const submitCddRecheckDetails = createEndpoint({
  access: 'write',
  route: {
    name: 'submitCddRecheckDetails',
    method: 'PUT',
    path: '/rest/customers/v1/verification-rechecks/details',
    payload: { body: CddRecheckDetailsSchema },
  },
  options: { isIdempotent: true },
});

export const markEducationalVideoWatched = createEndpoint({
  access: 'write',
  route: {
    name: 'markEducationalVideoWatched',
    method: 'PUT',
    path: '/rest/v1/educational-videos/:videoId/watched',
    payload: { path: { videoId: z.string() } },
  },
  options: { isIdempotent: true },
});
