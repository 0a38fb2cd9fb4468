/*
 * Decides whether a newly picked target differs from the saved one, and asks for consent before
 * money moves to another pie. Both work from the saved settings and treat missing ones as nothing
 * to compare with or to confirm.
 */
import { ask } from '@/core/layout/flyouts/registerFlyout';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { type Result, err, ok } from '@/core/util/result';
import type { RoundUpsSelectedSingleInstrumentPie, RoundUpsSettings, RoundUpsTarget } from '../../roundUpsEndpoints';
import { roundUpsConfirmActivePieChangeFlyout } from './roundUpsFlyouts';

/** Whether the service may have to make a pie, or to take another one. */
export function isRoundUpsTargetChanged(target: RoundUpsTarget | undefined, oldSettings: RoundUpsSettings | null | undefined): boolean {
  if (!target) return false;
  // An INSTRUMENT target counts as changed whatever pie was saved, as its id is a ticker. A PIE
  // with id '42' is unchanged only against a saved pieId of 42; with no old settings it counts as
  // changed.
  return target.type === 'INSTRUMENT' || target.id !== String(oldSettings?.pieId);
}

type Change = {
  roundUpsSettings: RoundUpsSettings | null | undefined;
  selectedSingleInstrumentPie: RoundUpsSelectedSingleInstrumentPie | undefined;
  newTarget: RoundUpsTarget;
  type: RoundUpsSettingsType;
};

/** Asks before what goes into one pie now goes into another. */
export async function confirmActivePieChange({
  roundUpsSettings: settings,
  selectedSingleInstrumentPie: selection,
  newTarget,
  type,
}: Change): Promise<Result<true, null>> {
  // Settings that are missing or switched off have no running flow to redirect, so no question
  // comes up. With enabled settings and no selection, the ids differ and the customer is asked.
  if (!settings?.enabled || selection?.pieId === settings.pieId) return ok(true);
  const isConfirmed = await ask(roundUpsConfirmActivePieChangeFlyout, {
    oldPieId: settings.pieId,
    newTarget,
    customTargetName: selection?.name,
    type,
  });
  return isConfirmed ? ok(true) : err(null);
}
