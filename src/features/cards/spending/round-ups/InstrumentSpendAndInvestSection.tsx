/*
 * Shows on an instrument's screen whether spare change and cashback are being invested in it, with
 * a row for each that leads on to setting it up. The outer component decides whether the customer
 * and the instrument qualify, and only then mounts the inner one, which loads the settings. Both
 * rows share one layout and differ in texts, status and destination.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { getIsInstrumentEligibleForPies } from '@/features/instruments/pieEligibility';
import { useMayInstrumentBeBought } from '@/features/instruments/viewOnly';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { useCardsFeatureFlags } from '@/store/customer/cardsFeatureFlags';
import { useGetRoundUpsSettings } from '../../roundUpsEndpoints';
import {
  useNavigateToCashbackInvestingFromInstrument,
  useNavigateToSpareChangeInvestingFromInstrument,
  useRoundUpsSettingsStatusForTicker,
} from './useSpendAndInvest';

/** For who has a card: what it sets free can go into this instrument, by way of a pie. */
export function InstrumentSpendAndInvestSection({ instrument }: { instrument: Instrument }) {
  const { isCardFeatureEnabled } = useCardsFeatureFlags();
  const { data: hasCard } = useGetAccountHasEverHadCard({});
  // The hook has to stay on the left. On the right of the && it would be skipped whenever the
  // other check fails, and React needs the same hooks on each render.
  const canBeInvestedIn = useMayInstrumentBeBought(instrument) && getIsInstrumentEligibleForPies(instrument);
  // While it isn't known whether there has been a card, the value is undefined and nothing is
  // shown, not even the skeleton.
  return isCardFeatureEnabled && hasCard && canBeInvestedIn ? <Section ticker={instrument.ticker} /> : null;
}

function Section({ ticker }: { ticker: string }) {
  const t = useTranslate();
  // This lives in the inner component so that the settings aren't asked for on behalf of somebody
  // who won't see the section.
  const { data, isLoadingWithNoData } = useGetRoundUpsSettings({});
  const openSpareChange = useNavigateToSpareChangeInvestingFromInstrument(ticker);
  const openCashback = useNavigateToCashbackInvestingFromInstrument(ticker);
  const spareChange = useRoundUpsSettingsStatusForTicker(ticker, 'SPARE_CHANGE');
  const cashback = useRoundUpsSettingsStatusForTicker(ticker, 'CASHBACK');
  // Only a first load shows the skeleton. With data at hand, a refresh leaves the rows in place.
  if (isLoadingWithNoData) return <InstrumentSpendAndInvestSectionSkeleton />;
  // Whoever can't be told what there is isn't offered more.
  if (!data) return null;
  return (
    <InstrumentScreenSection sectionId="spendAndInvest" title={t('cards.spend-and-invest.title') ?? ''}>
      <CoreView
        marginHorizontal={InstrumentScreenPaddingHorizontal}
        borderRadius={20}
        backgroundColor="altBackground"
        paddingHorizontal={15}
      >
        <Entry
          icon="debit-card-fill-no"
          title={t('cards.round-ups.spare-change')}
          description={t('cards.spend-and-invest.spare-change')}
          status={spareChange}
          onPress={openSpareChange}
          testID="spend-and-invest-spare-change"
        />
        <HorizontalSeparator />
        <Entry
          icon="earn-interest-tab-fill-no"
          title={t('cards.round-ups.cashback')}
          description={t('cards.spend-and-invest.cashback')}
          status={cashback}
          onPress={openCashback}
          testID="spend-and-invest-cashback"
        />
      </CoreView>
    </InstrumentScreenSection>
  );
}

type EntryProps = {
  icon: string;
  title: string;
  description: string;
  /**
   * Undefined leaves the end of the row without a word, so an unknown status isn't passed off as
   * "off".
   */
  status: 'on' | 'off' | undefined;
  onPress: () => unknown;
  testID: string;
};

/**
 * The status doubles as the last part of the translation key, so a new status value needs a text
 * of the same name. Only "on" gets the positive colour.
 */
function Entry({ icon, title, description, status, onPress, testID }: EntryProps) {
  const t = useTranslate();
  return (
    <CoreRow gap={12} minHeight={62} paddingVertical={10} onPress={onPress} testID={testID}>
      <Icon name={icon} size={24} color="brand" />
      <CoreView flex={1}>
        <CoreText.ContentLight lineHeight="compact">{title}</CoreText.ContentLight>
        <CoreText.Caption color="text2" lineHeight="compact">
          {description}
        </CoreText.Caption>
      </CoreView>
      <CoreText.DescriptionRegular color={status === 'on' ? 'positive' : 'text2'} lineHeight="compact">
        {status && t(`cards.spend-and-invest.${status}`)}
      </CoreText.DescriptionRegular>
      <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />
    </CoreRow>
  );
}

/**
 * The block is 124 high because two rows of at least 62 take its place, which keeps the page from
 * jumping when they arrive. A change to the row height belongs here too.
 */
export const InstrumentSpendAndInvestSectionSkeleton = () => (
  <CoreView paddingHorizontal={InstrumentScreenPaddingHorizontal} gap={15}>
    <Skeleton.Bone width={180} height={32} />
    <Skeleton.Bone width="100%" height={124} borderRadius={20} />
  </CoreView>
);
