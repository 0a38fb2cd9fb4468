/*
 * Confirms that round-up investing was switched on or changed, with one result page for spare
 * change and one for cashback. The mode picks the title, and the pie's name is looked up in the
 * store by the id that the settings form passes on. The cashback page also holds back leaving for
 * a moment to see whether a campaign screen has to be opened first.
 */
import { useEffect } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { usePieName } from '@/features/pies/pieStore';
import { useGetIncentiveCampaignDetails } from '../../cardTransactionsEndpoints';
import { cardsIncentiveCashbackInvestingScreen } from '../cashback/cashbackCampaignScreens';
import type { SaveMode } from './roundUpsScreens';

/**
 * A multiplier of 3 is named in the text as '3'; with 1 there is nothing to multiply and the
 * shorter text is used.
 */
export function SpareChangeInvestingSuccessScreenContent({
  pieId,
  mode,
  multiplier,
  navigation,
}: ScreenProps<{ pieId: number; mode: SaveMode; multiplier: number }>) {
  const t = useTranslate();
  // The name may be unknown to the store, and the text is then filled with an empty string.
  const pie = usePieName(pieId) ?? '';
  return (
    <ResultPage
      state="done"
      title={mode === 'enable' ? t('cards.round-ups.enabled-spare-change') : t('cards.round-ups.edited-spare-change')}
      description={
        multiplier > 1
          ? t('cards.round-ups.enabled-spare-change.description', { multiplier: String(multiplier), pie })
          : t('cards.round-ups.enabled-spare-change.description.no-multiplier', { pie })
      }
      button={{ text: t('UIControls.close'), onPress: () => navigation?.close(), testID: 'spare-change-success-close-button' }}
    />
  );
}

export function CashbackInvestingSuccessScreenContent({ pieId, mode, navigation }: ScreenProps<{ pieId: number; mode: SaveMode }>) {
  const t = useTranslate();
  // Registered once on mount, and whatever addBackHandler returns becomes the effect's cleanup.
  useEffect(
    () =>
      navigation?.addBackHandler(async (way) => {
        // Leaving is held back before the first await, as the answer comes later. The last line
        // lets it go on, whether or not the campaign matched.
        way.abort();
        // The wait may end without an answer, hence the optional access; then, as with a failed
        // request, no campaign screen is opened.
        const campaign = await continuePress(coverWhileSlow(awaitBriefly(useGetIncentiveCampaignDetails.execute({}))));
        // Where something scheduled lies beneath it waits for its turn, and the way back mustn't.
        if (campaign?.ok && campaign.data.campaignName === 'CASHBACK_REINVEST') void cardsIncentiveCashbackInvestingScreen.open();
        way.continue();
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- the navigation is made anew with each drawing
    [],
  );
  return (
    <ResultPage
      state="done"
      title={mode === 'enable' ? t('cards.round-ups.enabled-cashback') : t('cards.round-ups.edited-cashback')}
      description={t('cards.round-ups.enabled-cashback.description', { pie: usePieName(pieId) ?? '' })}
      button={{ text: t('UIControls.close'), onPress: () => navigation?.close(), testID: 'cashback-investing-success-close-button' }}
    />
  );
}
