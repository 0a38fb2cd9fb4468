import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useDateFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PromoCashbackBlueImage, PromoCashbackStocksMsImage } from '@/core/ui/images/moneyImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { readDayOrMoment } from '@/core/util/calendarDate';
import type { CampaignDetails } from '../../cardSchemas';
import { useGetCardsCashbackTerms, useGetIncentiveCampaignDetails, useJoinIncentiveCampaign } from '../../cardTransactionsEndpoints';
import { useGetRoundUpsSettings } from '../../roundUpsEndpoints';
import { cashbackInvestingSettingsScreen } from '../round-ups/roundUpsScreens';
import { cardsIncentiveCashbackInvestingActiveScreen } from './cashbackCampaignScreens';
import { PromoItem } from './PromoItem';

type Props = ScreenProps<{ campaignDetails: CampaignDetails }>;

const Picture = () => <PromoCashbackBlueImage forceDimensions={{ width: 270, height: 270 }} />;
const StocksPicture = () => <PromoCashbackStocksMsImage forceDimensions={{ width: 220, height: 220 }} />;

export function CampaignActiveScreenContent({ campaignDetails, navigation }: Props) {
  const t = useTranslate();
  const formatDate = useDateFormatter('1 January 1970');
  const { campaignEnd } = useGetIncentiveCampaignDetails({}).data ?? campaignDetails;
  return (
    <PresentationPage
      ImageComponent={Picture}
      title={t('cards.incentive.promo-cashback-active')}
      subtitle={t('cards.incentive.keep-cashback-invest')}
      description={
        campaignEnd ? t('cards.incentive.promo-cashback-ends-on', { date: formatDate(readDayOrMoment(campaignEnd) ?? NaN) }) : undefined
      }
      primaryButton={{ text: t('UIControls.gotIt'), onPress: () => navigation?.close() }}
    />
  );
}

/** Agreeing to the campaign comes first; then cashback is invested. */
export function CampaignOnboardingScreenContent({ campaignDetails, navigation }: Props) {
  const t = useTranslate();
  const formatDate = useDateFormatter('1 January 1970');
  const formatRate = usePercentFormatter('max-precision', 2);
  const coefficients = useGetCardsCashbackTerms({}).data?.coefficients;
  const { execute, isLoading } = useJoinIncentiveCampaign();
  const { tncDeadline, campaignEnd } = useGetIncentiveCampaignDetails({}).data ?? campaignDetails;
  const join = async () => {
    if (campaignEnd === null) {
      const result = await execute({});
      if (!result.ok) {
        result.error.handle();
        if (isOutcomeUnknown(result.error)) useGetIncentiveCampaignDetails.invalidate({});
        return;
      }
    }
    const settings = await useGetRoundUpsSettings.execute({});
    navigation?.close();
    const isInvesting = settings.ok && settings.data.some(({ type, enabled }) => type === 'CASHBACK' && enabled);
    if (isInvesting) await cardsIncentiveCashbackInvestingActiveScreen.open({ campaignDetails }, { strategy: 'modal' });
    else await cashbackInvestingSettingsScreen.open({ sourceUI: 'incentive-campaign' }, { strategy: 'modal' });
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ gap: 20 }}
      bottomActionsProps={{
        description:
          campaignEnd === null ? t('cards.incentive.join-until', { date: formatDate(readDayOrMoment(tncDeadline) ?? NaN) }) : undefined,
        primaryButton: { text: t('cards.incentive.join'), loading: isLoading, onPress: join, testID: 'join-campaign-button' },
        secondaryButton: { text: t('UIControls.notNow'), onPress: () => navigation?.close() },
      }}
    >
      <PresentationView ImageComponent={StocksPicture} title={t('cards.incentive.title')} />
      <PromoItem
        icon="earn-interest-tab-fill-no"
        title={t('cards.incentive.more')}
        description={
          coefficients &&
          t('cards.incentive.more.description', {
            promotional: formatRate(coefficients.promotional),
            base: formatRate(coefficients.base),
          })
        }
        bottomSeparator
      />
      <PromoItem icon="pies-fill-no" title={t('cards.incentive.invested')} description={t('cards.incentive.invested.description')} />
    </CoreScrollView>
  );
}
