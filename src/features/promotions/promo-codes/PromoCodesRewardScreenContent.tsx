/*
 * Shows what came of a code as a picture, a title, a subtitle and up to two buttons, all worked
 * out from the one response. Wording and main action come from the hooks in reward, while the
 * picture is picked here by status and by whether the instrument is known.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GiftSmallImage, PresentSmallVariant_1Image } from '@/core/ui/images/communityImages';
import { NewPositiveImage, WarningYellowImage } from '@/core/ui/images/outcomeImages';
import type { PromoResponse } from '../promoCodeEndpoints';
import { injectedPromoCodesAppDependencies, openRewardTerms } from '../promoCodes';
import { isRewardAhead, usePromoCodeInstrument, usePromoCodeRewardPrimaryActionConfig, useRewardSubtitle, useRewardTitle } from './reward';

const PICTURE_SIZE = 180;
const AVATAR_SIZE = 120;

/** What became of a code: each outcome has the same lines. */
export function PromoCodesRewardScreenContent({ rewardResponse, navigation }: ScreenProps<{ rewardResponse: PromoResponse }>) {
  const translate = useTranslate();
  const { programType } = rewardResponse;
  const action = usePromoCodeRewardPrimaryActionConfig(rewardResponse);
  // Steps in when the reward has no action of its own: a PromoCodes response with BonusAttributed,
  // for one, yields no action, so the main button just closes the screen.
  const done = { text: translate('UIControls.done'), onPress: () => navigation?.close() };
  // Left out below for PromoInterest, for which openRewardTerms opens nothing and returns false.
  const terms = { text: translate('promo-code.terms'), onPress: () => openRewardTerms(programType) };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: action ?? done, tertiaryButton: programType === 'PromoInterest' ? undefined : terms }}
    >
      <CoreView height={PICTURE_SIZE} alignItems="center" justifyContent="center">
        <RewardPicture status={rewardResponse.status} />
      </CoreView>
      <PresentationView title={useRewardTitle(rewardResponse)} subtitle={useRewardSubtitle(rewardResponse)} />
    </CoreScrollView>
  );
}

function RewardPicture({ status }: Pick<PromoResponse, 'status'>) {
  // Read ahead of the early returns, since a hook behind them would be skipped for some statuses.
  const instrument = usePromoCodeInstrument();
  // Looked up during rendering, so that the component the app has put there by then is used and
  // not the empty default.
  const { InstrumentAvatar } = injectedPromoCodesAppDependencies;
  if (status === 'SuspiciousAccount' || status === 'NoAvailableInstrument') return <WarningYellowImage />;
  if (isRewardAhead({ status })) return <GiftSmallImage forceDimensions={{ width: 180, height: 160 }} />;
  // Reached once warnings and rewards still ahead are ruled out; a reward without a ticker, or
  // with one the catalogue lacks, gets the general picture of success.
  if (!instrument) return <NewPositiveImage />;
  return (
    <CoreView width={AVATAR_SIZE} height={AVATAR_SIZE}>
      <InstrumentAvatar ticker={instrument.ticker} size={AVATAR_SIZE} />
      <CoreView position="absolute" right={0} bottom={0}>
        <PresentSmallVariant_1Image forceDimensions={{ width: 36, height: 36 }} />
      </CoreView>
    </CoreView>
  );
}
