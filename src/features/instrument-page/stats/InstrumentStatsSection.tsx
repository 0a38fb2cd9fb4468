/*
 * Lays out the statistics of an instrument page as one rounded card. The instrument's category
 * decides whether the split of sellers and buyers comes first, and its type decides which key
 * figures follow; the price ranges close the card in either case. Companies alone get the press
 * that opens further statistics. Types other than stocks and funds have no figures to fetch here,
 * so their rows are told at once that nothing is loading.
 */
import type { ReactNode } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { instrumentMoreStatsScreen } from '../company/companyScreens';
import { useGetSellersPercent } from '../sellersPercent';
import { InstrumentPriceRangeStatistics } from './InstrumentPriceRangeStatistics';
import { EtfKeyStatsContent, InstrumentKeyStats, StockKeyStats } from './KeyStats';

type Props = { instrument: Instrument };

/** Figures to compare it by, and between which prices it trades. */
export function InstrumentStatsSection({ instrument }: Props) {
  const translate = useTranslate();
  const { category, type, ticker } = instrument;
  const isShare = type === 'STOCK';
  const isFund = type === 'ETF';
  return (
    <InstrumentScreenSection
      sectionId="stats"
      title={translate('instrument.stats.section.title')}
      onRightTextPress={isShare ? () => void instrumentMoreStatsScreen.open({ ticker }) : undefined}
    >
      <InstrumentStatsContainer>
        {category === 'CFD' && <CfdSellersBuyers instrument={instrument} />}
        {isShare ? (
          <StockKeyStats instrument={instrument} />
        ) : isFund ? (
          <EtfKeyStatsContent instrument={instrument} />
        ) : (
          <InstrumentKeyStats instrument={instrument} loading={false} />
        )}
        <InstrumentPriceRangeStatistics instrument={instrument} />
      </InstrumentStatsContainer>
    </InstrumentScreenSection>
  );
}

export const InstrumentStatsContainer = ({ children }: { children: ReactNode }) => (
  <CoreView marginHorizontal={InstrumentScreenPaddingHorizontal} backgroundColor="altBackground" borderRadius={20} padding={10} gap={10}>
    {children}
  </CoreView>
);

/** What others bet on. */
function CfdSellersBuyers({ instrument: { ticker } }: Props) {
  const translate = useTranslate();
  const format = usePercentFormatter('integer');
  // The request takes a list of tickers and the answer is keyed by them, hence the list of one
  // here and the lookup below.
  const { data, isLoadingWithNoData } = useGetSellersPercent({ body: [ticker] });
  const sellers = data?.[ticker];
  if (isLoadingWithNoData) return <CfdSellersBuyersSkeleton />;
  // Compared with undefined rather than tested for truth, because 0 is a real figure: it reads 0%
  // against 100%. Without a figure after loading, the block is left out.
  if (sellers === undefined) return null;
  // The share runs from 0 to 100. The right-hand figure is taken from the rounded share so that
  // both add up to 100: 62.5 rounds to 63 and leaves 37%, while formatting 37.5 by itself could
  // put 38% next to 63%. The bar uses the unrounded share, and its second part fills what remains
  // after the gap.
  return (
    <CoreView paddingHorizontal={15} paddingVertical={20} gap={10} testID="sellers-buyers">
      <CoreRow justifyContent="space-between" gap={5}>
        <CoreText.DescriptionStrong flexShrink={0} monospacedDigits>
          {format(sellers / 100)}
        </CoreText.DescriptionStrong>
        <CoreText.Caption flexShrink={1} color="text2" numberOfLines={1} adjustsFontSizeToFit>
          {translate('instrument.info-and-stats.sellers-buyers')}
        </CoreText.Caption>
        <CoreText.DescriptionStrong flexShrink={0} monospacedDigits>
          {format(1 - Math.round(sellers) / 100)}
        </CoreText.DescriptionStrong>
      </CoreRow>
      <CoreView flexDirection="row" height={6} gap={2} aria-hidden>
        <CoreView width={`${sellers}%`} borderRadius={3} backgroundColor="text1" />
        <CoreView flex={1} borderRadius={3} backgroundColor="stroke" />
      </CoreView>
    </CoreView>
  );
}

/**
 * Stands in until the first answer. The caption is already the real text, as it doesn't depend on
 * data; only the two figures and the bar are drawn as bones.
 */
export function CfdSellersBuyersSkeleton() {
  const translate = useTranslate();
  return (
    <Skeleton.Container paddingHorizontal={15} paddingVertical={20}>
      <CoreRow justifyContent="space-between" height={25} gap={5} marginBottom={10}>
        <Skeleton.Bone width={60} height={15} />
        <CoreText.Caption numberOfLines={1}>{translate('instrument.info-and-stats.sellers-buyers')}</CoreText.Caption>
        <Skeleton.Bone width={60} height={15} />
      </CoreRow>
      <Skeleton.Bone height={10} />
    </Skeleton.Container>
  );
}
