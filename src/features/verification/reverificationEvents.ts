import { z } from 'zod';
import { CustomerActivationStateSchema } from '@/core/schemas/activationState';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { type AuthorizationReason, AuthorizationReasonSchema } from './useVerifyAuthorization';

export const wsClient = createDirectClient({
  events: {
    incoming: {
      'reverification-completed': { schema: z.object({ reason: AuthorizationReasonSchema }) },
      'customer-activation-state': { schema: z.object({ customerActivationState: CustomerActivationStateSchema }) },
    },
  },
});

/** Calls when the customer has proven for that reason who they are. */
export const onReverificationCompleted = (reason: AuthorizationReason, callback: () => void): (() => void) =>
  wsClient.subscribe('reverification-completed', ({ payload }) => {
    if (payload.reason === reason) callback();
  });
