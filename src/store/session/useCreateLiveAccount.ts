import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { LoginResponseSchema } from '@/core/schemas/login';

/** Opens a real-money account of that type, and a session in it. */
export const useCreateLiveAccount = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createLiveAccount',
      method: 'POST',
      path: '/rest/v1/customers/accounts',
      payload: { body: z.object({ tradingType: TradingTypeSchema }) },
      response: LoginResponseSchema,
    },
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl, isAboutSession: true },
  },
});

/** Opens a practice account of that type, and a session in it. */
export const useCreatePracticeAccount = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createPracticeAccount',
      method: 'POST',
      path: '/rest/v1/customers/practice-accounts',
      payload: { body: z.object({ tradingType: TradingTypeSchema }) },
      response: LoginResponseSchema,
    },
    options: { baseUrl: BaseUrlPresets.getDemoBaseUrl, isAboutSession: true },
  },
});
