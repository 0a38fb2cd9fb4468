/*
 * Posts a tax id for validation to the live base URL and turns the service's invalid-tax answer
 * into a message. The route registers the error descriptor, whose handler builds translation keys
 * and gives the translated text to the common error reaction.
 */
import { translate } from '@/core/l10n/translate';
import {
  type ValidateTaxIdInvalidTaxException,
  ValidateTaxIdBodySchema,
  ValidateTaxIdInvalidTaxExceptionSchema,
  ValidateTaxIdQuerySchema,
} from '@/core/schemas/tax';
import { BaseUrlPresets } from './baseUrlPresets';
import { createUseMutationEndpoint } from './createUseMutationEndpoint';
import { createEndpointErrorDescriptor, runCommonErrorReaction } from './endpointErrors';

/** Tells the customer what is wrong with their tax id, as exactly as there are words for it. */
export function handleInvalidTaxException({ context }: ValidateTaxIdInvalidTaxException, contextKey?: string): void {
  const general = 'BusinessException.invalidTaxException';
  const base = contextKey ? `${general}.${contextKey}` : general;
  // Runs from exact to general: a `contextKey` of `shop` and a reason of `length` give
  // `….shop.length`, `….shop`, `….tax-id`. Without a reason the first is left out, so no key ends
  // in `undefined`.
  const keys = [...(context.reason ? [`${base}.${context.reason}`] : []), base, `${general}.tax-id`];
  runCommonErrorReaction({ text: translate(keys) });
}

export const InvalidTaxException = createEndpointErrorDescriptor({
  schema: ValidateTaxIdInvalidTaxExceptionSchema,
  // Passes the info alone, so a further argument from the caller can't be taken for `contextKey`.
  handle: (info) => handleInvalidTaxException(info),
});

export const useValidateTaxIdMutation = createUseMutationEndpoint({
  endpoint: {
    access: 'read',
    route: {
      name: 'validateTaxId',
      method: 'POST',
      path: '/rest/customer-taxes/validations/tax',
      payload: { query: ValidateTaxIdQuerySchema.shape, body: ValidateTaxIdBodySchema },
      errors: { InvalidTaxException },
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
});
