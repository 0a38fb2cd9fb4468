/*
 * Draws the introduction that comes before the round-ups settings, one page for investing spare
 * change and one for investing cashback. Both exported components hand a picture, a title and
 * three explained points to the shared Onboarding layout, whose one button opens the matching
 * settings screen. The selectedTarget and sourceUI they are given travel on unchanged to that
 * screen. Nothing is saved here.
 */
import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PromoCashbackBlueImage, RoundUpsMsCardDarkImage } from '@/core/ui/images/moneyImages';
import { useGetRoundUpsTerms } from '../../roundUpsEndpoints';
import { PromoItem } from '../cashback/PromoItem';
import { getRoundUpsCurrency } from './loadRoundUpsTerms';
import { type SettingsParams, cashbackInvestingSettingsScreen, spareChangeInvestingSettingsScreen } from './roundUpsScreens';
import { useSpareChangeDescriptionText } from './spareChangeExplanation';

type Props = ScreenProps<SettingsParams>;
type Item = { icon: string; title: string; description: string };

/**
 * One object at module level serves both pictures, so it isn't made again with each render.
 */
const size = { width: 220, height: 220 };
/**
 * These wrappers stand outside the components to keep one identity. Made during a render, they
 * would be a new component type each time and React would mount the picture afresh.
 */
const ChangePicture = () => <RoundUpsMsCardDarkImage forceDimensions={size} />;
const CashbackPicture = () => <PromoCashbackBlueImage forceDimensions={size} />;

/**
 * Item titles double as React keys, so they have to differ within one page. The separator is left
 * out below the last item: of three, indexes 0 and 1 get it and 2 doesn't.
 */
function Onboarding({
  Picture,
  title,
  items,
  onNext,
}: {
  Picture: ComponentType;
  title: string;
  items: readonly Item[];
  onNext: () => unknown;
}) {
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ gap: 20 }}
      bottomActionsProps={{
        primaryButton: { text: t('cards.round-ups.onboarding.next'), onPress: onNext, testID: 'round-ups-onboarding-next' },
      }}
    >
      <PresentationView ImageComponent={Picture} title={title} />
      {items.map((item, index) => (
        <PromoItem key={item.title} {...item} bottomSeparator={index < items.length - 1} />
      ))}
    </CoreScrollView>
  );
}

export function SpareChangeInvestingOnboardingScreenContent({ selectedTarget, sourceUI }: Props) {
  const t = useTranslate();
  const currency = getRoundUpsCurrency();
  const { data: terms } = useGetRoundUpsTerms({ query: { currencyCode: currency } });
  // The page doesn't wait for the terms. Until they arrive, or if they can't be had, the text is
  // built with a multiple of 1, and it is built again once the real one is there.
  const description = useSpareChangeDescriptionText({ roundingNearestMultiple: terms?.roundingNearestMultiple ?? 1, currency });
  return (
    <Onboarding
      Picture={ChangePicture}
      title={t('cards.round-ups.invest-spare-change.title')}
      items={[
        { icon: 'debit-card-fill-no', title: t('cards.round-ups.onboarding.round'), description },
        {
          icon: 'pies-fill-no',
          title: t('cards.round-ups.onboarding.where'),
          description: t('cards.round-ups.onboarding.where.description'),
        },
        {
          icon: 'settings-size-default',
          title: t('cards.round-ups.onboarding.stop'),
          description: t('cards.round-ups.onboarding.stop.description'),
        },
      ]}
      onNext={() => spareChangeInvestingSettingsScreen.open({ selectedTarget, sourceUI })}
    />
  );
}

/**
 * Needs no terms, as none of its texts takes a figure. Its last point uses the same 'stop' text
 * that the terms screen shows, so a change of that wording appears in both places.
 */
export function CashbackInvestingOnboardingScreenContent({ selectedTarget, sourceUI }: Props) {
  const t = useTranslate();
  return (
    <Onboarding
      Picture={CashbackPicture}
      title={t('cards.round-ups.invest-cashback.title')}
      items={[
        {
          icon: 'earn-interest-tab-fill-no',
          title: t('cards.round-ups.onboarding.cashback'),
          description: t('cards.round-ups.invest-cashback.description'),
        },
        {
          icon: 'pies-fill-no',
          title: t('cards.round-ups.onboarding.where'),
          description: t('cards.round-ups.onboarding.where.description'),
        },
        {
          icon: 'settings-size-default',
          title: t('cards.round-ups.onboarding.stop'),
          description: t('cards.round-ups.terms.stop'),
        },
      ]}
      onNext={() => cashbackInvestingSettingsScreen.open({ selectedTarget, sourceUI })}
    />
  );
}
