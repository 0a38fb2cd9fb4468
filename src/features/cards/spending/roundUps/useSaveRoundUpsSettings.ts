/*
 * Saves the round-ups settings of one type, as an edit where a record exists and as a create where
 * none does. Execute reads the current record if the caller has none, sends the request, and after
 * a failure with an unknown outcome reads back to see whether the save took effect. A session
 * stamp taken at the start guards the steps that follow a wait, so that a change of account in
 * between doesn't carry the work over.
 */
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { useEventCallback } from '@/core/util/hooks';
import { err, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchPie } from '@/features/pies/fetchPies';
import { PiesActions } from '@/features/pies/pieStore';
import { CardsAmplitudeLogger } from '../../cardLook';
import {
  type RoundUpsSettings,
  type RoundUpsTarget,
  useCreateRoundUpsSettings,
  useEditRoundUpsSettings,
  useGetRoundUpsSelectedSingleInstrumentPie,
  useGetRoundUpsSettings,
} from '../../roundUpsEndpoints';
import type { SaveMode } from './roundUpsScreens';
import { isRoundUpsTargetChanged } from './roundUpsTarget';

type Options = { mode: SaveMode; type: RoundUpsSettingsType; oldSettings?: RoundUpsSettings | null };
type Input = { target?: RoundUpsTarget; multiplier?: number; limit?: number | null };

const readSettings = async (type: RoundUpsSettingsType) => {
  const result = await useGetRoundUpsSettings.execute({}, { staleAfterMs: 0 });
  // A successful read without a record of this type is ok(undefined), which leads to a create; a
  // failed read leads to no request at all.
  return result.ok ? ok(result.data.find((settings) => settings.type === type)) : result;
};

/**
 * Compares just the fields that the input sets, and needs the record to be enabled. With a
 * multiplier of 2 asked and 1 stored, the save hasn't taken effect.
 */
async function isSaved(settings: RoundUpsSettings, { target, multiplier, limit }: Input): Promise<boolean> {
  if (!settings.enabled) return false;
  if (multiplier !== undefined && settings.multiplier !== multiplier) return false;
  if (limit !== undefined && (settings.limitAmount ?? null) !== limit) return false;
  if (target?.type !== 'INSTRUMENT') return !target || String(settings.pieId) === target.id;
  // The instrument's own pie may have been made just now.
  const pie = await useGetRoundUpsSelectedSingleInstrumentPie.execute({ query: { ticker: target.id } }, { staleAfterMs: 0 });
  return pie.ok && pie.data?.pieId === settings.pieId;
}

/** Leaves them switched on. A kind has one record: a second one would invest unseen. */
export function useSaveRoundUpsSettings({ mode, type, oldSettings }: Options) {
  const isCreating = useCreateRoundUpsSettings.useIsLoading();
  const isEditing = useEditRoundUpsSettings.useIsLoading();
  const execute = useEventCallback(async (input: Input) => {
    // Taken before the first await; a later stamp could already belong to another account.
    const session = getSessionStamp();
    const { target, multiplier, limit } = input;
    // Nothing known isn't nothing there.
    const current = oldSettings ? ok(oldSettings) : await readSettings(type);
    if (!current.ok) {
      current.error.handle();
      return current;
    }
    // Never on another account.
    if (!isCurrentSession(session)) return err(null);
    // Affects the logged event only: the request below carries the target whether it has changed
    // or not.
    const isTargetChanged = isRoundUpsTargetChanged(target, current.data);
    CardsAmplitudeLogger.logEvent(`cards-round-ups-${mode}`, { type, target: isTargetChanged ? target : undefined, multiplier, limit });
    const result = current.data
      ? await useEditRoundUpsSettings.execute({
          path: { id: current.data.id },
          body: { target, multiplier, limitAmount: limit, enabled: true },
        })
      : await useCreateRoundUpsSettings.execute({
          body: { target: target!, type, multiplier: multiplier ?? 1, limitAmount: limit },
        });
    if (result.ok) {
      // The pie is stored only while the same session is current, but the result goes back to the
      // caller either way.
      if (result.data.pie && isCurrentSession(session)) PiesActions.setPie(result.data.pie);
      return result;
    }
    // The request may have reached the service although no clear answer came back. If the record
    // now matches the input, the failure is turned into a success; otherwise the original error is
    // handled below.
    if (isOutcomeUnknown(result.error) && isCurrentSession(session)) {
      const now = await readSettings(type);
      if (now.ok && now.data && (await isSaved(now.data, input))) {
        await fetchPie(now.data.pieId, true);
        // Takes the form of a normal response. The pie is null because fetchPie has just been
        // asked for it.
        return ok({ ...now.data, pie: null });
      }
    }
    result.error.handle();
    return result;
  });
  // Covers the create and edit requests, not the reads before and after them.
  return { execute, isLoading: isCreating || isEditing };
}
