import { z } from 'zod';
import { getBaseURL } from '@/core/api/apiConfiguration';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

// The form that investments in the United States ask for: the service fills it in, the customer signs it.

const W8FormSchema = z.object({
  formType: z.string(),
  /** Where the customer pays taxes. */
  countryCode: z.string(),
  /** By a treaty with that country: then it matters where the customer lives. */
  eligibleForReducedRate: z.boolean(),
  formQuestionAnswers: z.record(z.string(), z.string()),
});
export type W8Form = z.infer<typeof W8FormSchema>;

export const w8CountryAnswers = ['same-country', 'another-country'] as const;
export type W8CountryAnswer = (typeof w8CountryAnswers)[number];

export const useGetW8Form = createUseEndpoint({
  endpoint: { route: { name: 'getW8Form', method: 'GET', path: '/rest/customer-taxes/v1/w8-form', response: W8FormSchema } },
});

/** Its answer is read with the session. */
export const getW8FormPdfUrl = (): string => `${getBaseURL()}/rest/customer-taxes/v1/w8-form.pdf`;

export const useSignW8Form = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'signW8Form',
      method: 'POST',
      path: '/rest/customer-taxes/v1/w8-form/signature',
      payload: {
        body: W8FormSchema.pick({ formType: true, countryCode: true, formQuestionAnswers: true }).extend({
          countryOfResidence: z.enum(w8CountryAnswers).optional(),
        }),
      },
    },
    options: { isIdempotent: true },
  },
});
