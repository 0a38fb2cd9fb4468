import { useEffect, useRef } from 'react';
import { useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PromoCashbackBlueImage } from '@/core/ui/images/moneyImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { useOneAtATime } from '@/core/util/hooks';
import { awaitBriefly } from '@/core/util/time';
import { fetchMayHaveHadCard, useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import type { CampaignDetails } from '../cardSchemas';
import { cardsOnboardingScreen } from '../cardsOnboardingScreen';
import { useGetCardsCashbackTerms, useGetIncentiveCampaignDetails, useJoinIncentiveCampaign } from '../cardTransactionsEndpoints';
import { maybeOpenMoveCashPromoScreen } from '../spending/pots/moveCashPromo';
import { cardsIncentiveCreateCardActiveScreen } from './campaignScreens';
import { CardsOnboardingPromoItem } from './CardsOnboardingPromoItem';

const sourceUI = 'incentive-campaign';
const Picture = () => <PromoCashbackBlueImage forceDimensions={{ width: 220, height: 220 }} />;

/** More cashback for whoever gets a card in time. */
export function CampaignOnboardingScreenContent({ campaignDetails: first, navigation }: ScreenProps<{ campaignDetails: CampaignDetails }>) {
  const t = useTranslate();
  const formatDate = useDateFormatter('1 January 1970');
  const formatPercent = usePercentFormatter('max-precision', 2);
  const terms = useGetCardsCashbackTerms({});
  // Who has joined without an answer doesn't join again.
  const campaignDetails = useGetIncentiveCampaignDetails({}).data ?? first;
  const deadline = readDayOrMoment(campaignDetails.tncDeadline);
  const { execute, isLoading } = useJoinIncentiveCampaign();
  const hasHadCard = useGetAccountHasEverHadCard({}).data === true;
  const join = useOneAtATime(async () => {
    if (campaignDetails.campaignEnd === null) {
      const result = await execute({});
      if (!result.ok) return result.error.handle();
    }
    if (!(await fetchMayHaveHadCard())) {
      navigation?.close();
      return void (await cardsOnboardingScreen.open({ sourceUI }, { strategy: 'modal' }));
    }
    // Until when, is known from now on.
    const joined = await awaitBriefly(useGetIncentiveCampaignDetails.execute({}));
    navigation?.close();
    await cardsIncentiveCreateCardActiveScreen.open(
      { campaignDetails: joined?.ok ? joined.data : campaignDetails, showMoveCashPromoAfterClose: true },
      { strategy: 'modal' },
    );
  });
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, gap: 10 }}
      bottomActionsProps={{
        description: deadline && t('cards.campaign.until', { date: formatDate(deadline) }),
        primaryButton: { text: t('cards.campaign.join'), onPress: join, loading: isLoading, testID: 'join-card-campaign' },
        secondaryButton: { text: t('UIControls.notNow'), onPress: () => navigation?.close() },
      }}
    >
      <PresentationView ImageComponent={Picture} title={t(hasHadCard ? 'cards.campaign.title-with-card' : 'cards.campaign.title')} />
      <CardsOnboardingPromoItem
        icon="money-plus-off-fill-off"
        isLoading={terms.isLoadingWithNoData}
        title={
          terms.data
            ? t('cards.onboarding.cashback.title', { percentage: formatPercent(terms.data.coefficients.promotional) })
            : t('cards.onboarding.cashback.title-plain')
        }
        subtitle={t('cards.onboarding.cashback.text')}
      />
      {!hasHadCard && (
        <CardsOnboardingPromoItem icon="card" title={t('cards.campaign.free.title')} subtitle={t('cards.campaign.free.text')} />
      )}
    </CoreScrollView>
  );
}

type ActiveProps = ScreenProps<{ campaignDetails: CampaignDetails; showMoveCashPromoAfterClose: boolean }>;

export function CampaignActiveScreenContent({ campaignDetails: { campaignEnd }, showMoveCashPromoAfterClose, navigation }: ActiveProps) {
  const t = useTranslate();
  const formatDate = useDateFormatter('1 January 1970');
  const end = readDayOrMoment(campaignEnd);
  const offersMoving = useRef(showMoveCashPromoAfterClose);
  useEffect(
    () => () => {
      if (offersMoving.current) void maybeOpenMoveCashPromoScreen({ sourceUI });
    },
    [],
  );
  return (
    <PresentationPage
      ImageComponent={Picture}
      title={t('cards.campaign.active.title')}
      subtitle={end && t('cards.campaign.active.until', { date: formatDate(end) })}
      primaryButton={{ text: t('UIControls.gotIt'), onPress: () => navigation?.close() }}
    />
  );
}
