import { z } from 'zod';
import { Amplitude } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { InstrumentShareLendingInfoResponseSchema } from '@/core/schemas/shareLending';
import { safeStringUnion } from '@/core/schemas/tolerant';
import { Time } from '@/core/util/time';

/** "EMPTY" is who hasn't decided yet; "NOT_INTERESTED" who looked at it and left; "REJECTED" who lent once and has stopped. */
export const ShareLendingStatusSchema = safeStringUnion(['ACCEPTED', 'REJECTED', 'NOT_INTERESTED', 'NOT_ELIGIBLE', 'EMPTY']);
export type ShareLendingStatus = z.infer<typeof ShareLendingStatusSchema>;

const path = '/rest/trading/v1/share-lending/account';
const status = z.object({ status: ShareLendingStatusSchema });

export const useGetShareLendingStatus = createUseEndpoint({
  endpoint: { route: { name: 'getShareLendingStatus', method: 'GET', path: `${path}/status`, payload: {}, response: status } },
  options: { garbageCollectAfterMs: 'never' },
});

export const useSetShareLendingStatus = createUseMutationEndpoint({
  endpoint: { route: { name: 'setShareLendingStatus', method: 'PUT', path: `${path}/status`, payload: { body: status } } },
  onDidExecute: (_answer, { body }) => Amplitude.setUserProperties({ shareLendingStatus: body.status }),
});

/** What lending an instrument means for the customer. Rates are fractions, amounts in the account's currency. */
export const useGetInstrumentShareLendingInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentShareLendingInfo',
      method: 'GET',
      path: '/rest/trading/v2/share-lending/account/instruments',
      payload: { query: { ticker: z.string() } },
      response: InstrumentShareLendingInfoResponseSchema,
    },
  },
  options: { staleAfterMs: Time.HOUR, garbageCollectAfterMs: Time.HOUR },
});
