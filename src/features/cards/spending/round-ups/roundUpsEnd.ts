/*
 * Finds out which round-ups end when a given pie is deleted, and prepares the texts for it. The
 * answer is undefined if there is nothing to tell; otherwise it has a warning and, where the
 * settings could be read, an onDeleted that offers the settings page of each type concerned.
 */
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import type { PieEnd } from '@/features/pies/pieEnd';
import { getPieName } from '@/features/pies/pieStore';
import { fetchMayHaveHadCard } from '@/features/wallets/hadCard';
import { useGetRoundUpsSettings } from '../../roundUpsEndpoints';
import { cashbackInvestingSettingsScreen, spareChangeInvestingSettingsScreen } from './roundUpsScreens';

const texts = {
  SPARE_CHANGE: { warning: 'cards.round-ups.pie-end.change', another: 'cards.round-ups.pie-end.another-for-change' },
  CASHBACK: { warning: 'cards.round-ups.pie-end.cashback', another: 'cards.round-ups.pie-end.another-for-cashback' },
};
const screens = { SPARE_CHANGE: spareChangeInvestingSettingsScreen, CASHBACK: cashbackInvestingSettingsScreen };

/** What is no longer invested once the pie is gone, and the way to another one. */
export async function getRoundUpsEnd(pieId: PieId): Promise<PieEnd | undefined> {
  if (!(await fetchMayHaveHadCard())) return undefined;
  const settings = await useGetRoundUpsSettings.execute({});
  // Failing to read them isn't taken for having none: there is a warning, but no onDeleted.
  if (!settings.ok) return { warning: translate('cards.round-ups.pie-end.unknown') };
  // Both types may go into the same pie. Then there are two warnings in one text, and two buttons.
  const types = settings.data.filter((each) => each.enabled && each.pieId === pieId).map(({ type }) => type);
  if (types.length === 0) return undefined;
  // Looked up now, since onDeleted is for the time when the pie is gone.
  const pie = getPieName(pieId) ?? '';
  return {
    warning: types.map((type) => translate(texts[type].warning)).join(' '),
    onDeleted: () =>
      showAlert({
        title: translate('cards.round-ups.pie-end.title'),
        message: translate('cards.round-ups.pie-end.text', { pie }),
        forceVerticalButtons: true,
        buttons: [
          ...types.map((type) => ({
            text: translate(texts[type].another),
            onPress: () => screens[type].open({ sourceUI: 'deleted-pie' }, { strategy: 'modal' }),
          })),
          { text: translate('UIControls.notNow'), style: 'cancel' },
        ],
      }),
  };
}
