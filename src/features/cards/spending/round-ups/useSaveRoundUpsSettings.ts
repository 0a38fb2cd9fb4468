/*
 * Creates or edits the round-ups record of one type and keeps the pie store up to date afterwards.
 * The save runs as an intent with the type as its subject: execute finds the current record, sends
 * the create or edit, and then works with either the endpoint's response or settings found by
 * reading back. The read-back compares the stored record with the input, field by field.
 */
import { translate } from '@/core/l10n/translate';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import { ok } from '@/core/util/result';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { fetchPie } from '@/features/pies/fetchPies';
import { PiesActions, getPieName } from '@/features/pies/pieStore';
import { createIntent } from '@/store/intents/createIntent';
import { CardsAmplitudeLogger } from '../../card-picture/cardLook';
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
/**
 * An undefined field means that the caller doesn't set it, while a limit of null is a value of its
 * own and is sent and compared as such.
 */
type Input = { target?: RoundUpsTarget; multiplier?: number; limit?: number | null };

/**
 * Gives ok(undefined) when the read worked but no record has this type, which callers must keep
 * apart from a failed read. The staleAfterMs of 0 asks for a current answer instead of an earlier
 * one.
 */
const readSettings = async (type: RoundUpsSettingsType) => {
  const result = await useGetRoundUpsSettings.execute({}, { staleAfterMs: 0 });
  return result.ok ? ok(result.data.find((settings) => settings.type === type)) : result;
};

/**
 * Tells whether the stored record already matches the input. Fields left undefined are skipped,
 * but a record that is switched off never matches, since a save always switches it on.
 */
async function isSaved(settings: RoundUpsSettings, { target, multiplier, limit }: Input): Promise<boolean> {
  if (!settings.enabled) return false;
  if (multiplier !== undefined && settings.multiplier !== multiplier) return false;
  // A stored limit that is missing counts as null, so asking for null matches it; asking for 50
  // doesn't.
  if (limit !== undefined && (settings.limitAmount ?? null) !== limit) return false;
  // Without a target there is nothing left to compare. A pie target matches by text, so a stored
  // pieId of 42 equals the id '42'.
  if (target?.type !== 'INSTRUMENT') return !target || String(settings.pieId) === target.id;
  // The instrument's own pie may have been made just now.
  const pie = await useGetRoundUpsSelectedSingleInstrumentPie.execute({ query: { ticker: target.id } }, { staleAfterMs: 0 });
  return pie.ok && pie.data?.pieId === settings.pieId;
}

const savings = createIntent<Input & { type: RoundUpsSettingsType }, { settings: RoundUpsSettings }>({
  name: 'round-ups',
  // Spare change and cashback are separate subjects, and the hook below reads its progress and
  // waiting text by the same type.
  getSubject: ({ type }) => type,
  describe({ type, target }) {
    const what = translate(`cards.spend-and-invest.${type === 'CASHBACK' ? 'cashback' : 'spare-change'}`);
    const name = target && (target.type === 'PIE' ? getPieName(Number(target.id)) : getInstrument(target.id)?.fullName);
    return name ? translate('cards.spend-and-invest.into', { what, name }) : what;
  },
  // Undefined says that the read failed and nothing can be told; an empty list says that it worked
  // and no matching record is there. The trace id is the settings as JSON, so equal content gives
  // an equal id.
  async findTraces({ type, ...input }) {
    const result = await readSettings(type);
    if (!result.ok) return undefined;
    const { data: settings } = result;
    return settings && (await isSaved(settings, input)) ? [{ id: JSON.stringify(settings), says: 'done', found: { settings } }] : [];
  },
});

/** Leaves them switched on. A kind has one record: a second one would invest unseen. Gives nothing where there is nothing to show. */
export function useSaveRoundUpsSettings({ mode, type, oldSettings }: Options) {
  const isMounted = useIsMounted();
  const isUnderWay = savings.useIsUnderWay(type);
  const waitingText = savings.useWaitingText(type);
  const execute = useEventCallback((input: Input) =>
    savings.attempt({ type, ...input }, isMounted, async ({ send }): Promise<RoundUpsSettings | undefined> => {
      const { target, multiplier, limit } = input;
      // Nothing known isn't nothing there.
      const current = oldSettings ? ok(oldSettings) : await readSettings(type);
      // Stops before anything is sent: without knowing whether a record exists, the choice between
      // edit and create can't be made. The error is handled here and the caller gets undefined.
      if (!current.ok) return void current.error.handle();
      const { data: settings } = current;
      const result = await send(() => {
        const isTargetChanged = isRoundUpsTargetChanged(target, settings);
        CardsAmplitudeLogger.logEvent(`cards-round-ups-${mode}`, { type, target: isTargetChanged ? target : undefined, multiplier, limit });
        // An existing record is edited by its id and enabled in the same request. A create relies
        // on the caller to have passed a target, and takes a multiplier of 1 if none is given.
        return settings
          ? useEditRoundUpsSettings.execute({ path: { id: settings.id }, body: { target, multiplier, limitAmount: limit, enabled: true } })
          : useCreateRoundUpsSettings.execute({ body: { target: target!, type, multiplier: multiplier ?? 1, limitAmount: limit } });
      });
      if (!result?.ok) return void result?.error.handle();
      // The settings key marks the shape that findTraces gives, which carries no pie, so the pie
      // is fetched. The endpoint's own response may bring its pie along, and that one goes
      // straight into the store.
      if ('settings' in result.data) {
        await fetchPie(result.data.settings.pieId, true);
        return result.data.settings;
      }
      if (result.data.pie) PiesActions.setPie(result.data.pie);
      return result.data;
    }),
  );
  return { execute, isUnderWay, waitingText };
}
