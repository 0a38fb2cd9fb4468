/*
 * Holds a flow back until the terms are accepted. Execute waits for the terms response, passes at
 * once if they were accepted before, and otherwise opens the terms screen and turns the customer's
 * answer into a Result.
 */
import { useWaitUntilEndpointHasResponse } from '@/core/api/useWaitUntilEndpointHasResponse';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { useEventCallback } from '@/core/util/hooks';
import { err, ok } from '@/core/util/result';
import { useGetRoundUpsTermsAndConditions } from '../../roundUpsEndpoints';
import { spareChangeInvestingTermsScreen } from './roundUpsScreens';

/** Goes on once the customer has agreed to the terms; a failure without an error is a no. */
export function useRoundUpsTermsGate(type: RoundUpsSettingsType) {
  const terms = useGetRoundUpsTermsAndConditions({ query: { type } });
  const { waitForResponse, isLoading } = useWaitUntilEndpointHasResponse(terms);
  const execute = useEventCallback(async () => {
    const result = await waitForResponse();
    if (!result.ok) {
      result.error.handle();
      return result;
    }
    if (result.data?.hasAccepted) return accepted;
    // Only the first resolve counts, so an onClose that follows onAccept can't turn the yes into a
    // no. A screen that doesn't open also resolves as refused; otherwise the caller could wait
    // forever.
    return new Promise<typeof accepted | typeof refused>((resolve) => {
      const params = { type, onAccept: () => resolve(accepted), onClose: () => resolve(refused) };
      void spareChangeInvestingTermsScreen
        .open(params, { strategy: 'drill-or-modal' })
        .then(({ ok: isOpen }) => !isOpen && resolve(refused));
    });
  });
  return { execute, isLoading };
}

const accepted = ok({ hasAccepted: true });
const refused = err(null);
