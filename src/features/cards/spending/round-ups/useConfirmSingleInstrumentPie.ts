/*
 * Settles which pie a target stands for before the caller goes on. A pie target, or none, passes
 * straight through with its name and id, while an instrument target waits for the lookup of its
 * pie and then needs the customer's yes. The caller runs execute and reads the Result.
 */
import { useWaitUntilEndpointHasResponse } from '@/core/api/useWaitUntilEndpointHasResponse';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { useEventCallback } from '@/core/util/hooks';
import { err, ok } from '@/core/util/result';
import { getPieName } from '@/features/pies/pieStore';
import { type RoundUpsTarget, useGetRoundUpsSelectedSingleInstrumentPie } from '../../roundUpsEndpoints';
import { roundUpsConfirmSingleInstrumentPieFlyout } from './roundUpsFlyouts';

/** One instrument is held by a pie of its own: says which, and asks. A failure without an error is a no. */
export function useConfirmSingleInstrumentPie({ target, type }: { target?: RoundUpsTarget; type: RoundUpsSettingsType }) {
  // Null stands in for the arguments when the target isn't an instrument; execute returns before
  // it would wait for that response.
  const { waitForResponse, isLoading } = useWaitUntilEndpointHasResponse(
    useGetRoundUpsSelectedSingleInstrumentPie(target?.type === 'INSTRUMENT' ? { query: { ticker: target.id } } : null),
  );
  const execute = useEventCallback(async () => {
    if (target?.type !== 'INSTRUMENT') {
      // A target id of '42' becomes the number 42, and no target becomes null. A pie whose name
      // isn't in the store gets an empty name.
      const pieId = target ? Number.parseInt(target.id, 10) : null;
      return ok({ name: (pieId !== null && getPieName(pieId)) || '', pieId });
    }
    const result = await waitForResponse();
    if (!result.ok) result.error.handle();
    // A failed lookup has been handled above and is returned as it is. A response without data
    // ends as err(null), with no question asked.
    if (!result.ok || !result.data) return result.ok ? err(null) : result;
    const { name: pieName, pieId } = result.data;
    const isConfirmed = await ask(roundUpsConfirmSingleInstrumentPieFlyout, {
      type,
      instrumentTicker: target.id,
      pieName,
      pieId: pieId ?? undefined,
    });
    return isConfirmed ? ok(result.data) : err(null);
  });
  return { execute, isLoading };
}
