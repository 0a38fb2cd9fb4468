/*
 * Shows the reward of a promo code and the one step towards it: getting a card or going to the
 * search tab to invest. The trigger type of the loaded reward info decides the step, the button's
 * text and the subtitle.
 */
import { useState } from 'react';
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { GiftSmallImage } from '@/core/ui/images/communityImages';
import { CoinsSmallImage } from '@/core/ui/images/moneyImages';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { usePromoCodeRewardInfo } from '../promoCodeEndpoints';
import { injectedPromoCodesAppDependencies } from '../promoCodes';

const imageSize = { width: 180, height: 160 };

export function ClaimRewardFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const { data: info } = usePromoCodeRewardInfo({});
  const card = injectedPromoCodesAppDependencies.useStartCreateNewCardFlow();
  const [isLoading, setIsLoading] = useState(false);
  // Stands below the hooks, which must run on every render; until the info is there the flyout is
  // empty.
  if (!info) return null;
  const { rewardType, eligibilityPeriod, triggerType, localizationContext } = info;
  // Every other trigger type counts as investing.
  const isByCard = triggerType === 'cards-transactions';
  const Image = rewardType === 'share' ? GiftSmallImage : CoinsSmallImage;

  // On the card path the flyout stays, with its button loading, until the flow's start has
  // resolved, and closes whatever that answered. The search tab is opened without waiting.
  async function begin(): Promise<void> {
    if (isByCard) {
      setIsLoading(true);
      await card.start();
      setIsLoading(false);
    } else injectedPromoCodesAppDependencies.openSearchTab();
    close();
  }

  // The subtitle's most exact text comes first: for a share by card that is
  // `promo-code.claim.cards-transactions.share`, then the one without the reward type. The button
  // also shows as loading while the card flow itself says so.
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={20}>
      <PresentationView
        ImageComponent={() => <Image forceDimensions={imageSize} />}
        title={translate('promo-code.claim.title')}
        subtitle={translate(
          [`promo-code.claim.${triggerType}.${rewardType}`, `promo-code.claim.${triggerType}`],
          formatServiceValues(localizationContext),
        )}
      />
      <KeyValueItem.HorizontalV2 keyText={translate('promo-code.claim.period')} valueText={eligibilityPeriod} />
      <FlyoutActions
        primaryButton={{
          text: isByCard ? translate('promo-code.claim.get-card') : translate('promo-code.claim.invest'),
          onPress: begin,
          loading: isLoading || card.isLoading.current,
        }}
      />
    </CoreView>
  );
}
