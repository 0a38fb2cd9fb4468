/*
 * Posts an email address to the password recovery endpoint. The body's schema asks for a string
 * only, not for a well-formed address.
 */
import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';

export const useRecoverPasswordMutation = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'recoverPassword',
      method: 'POST',
      path: '/rest/v2/password-recovery',
      payload: { query: { skipVersionCheck: z.boolean().optional() }, body: z.object({ email: z.string() }) },
    },
  },
});
