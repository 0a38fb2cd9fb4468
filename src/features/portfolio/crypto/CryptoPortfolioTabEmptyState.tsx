/*
 * Shows a title, a description and a suggested list of instruments in place of a portfolio. The
 * list's id comes from useGetEmptyPortfolioAutomatedList, the list itself is then read from the
 * central store by that id, and each ticker becomes a row with its price. Until the list is there,
 * skeletons stand in for the rows, and a failure gives a retry.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { AutomatedInstrumentsList } from '@/core/schemas/instrumentLists';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { DeviationPercentText, DeviationPercentTextSkeleton } from '@/features/instruments/DeviationText';
import { InstrumentDeviationPercentText } from '@/features/instruments/InstrumentDeviationPercentText';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { InstrumentItem, InstrumentItemSkeleton } from '@/features/instruments/InstrumentItem';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useGetEmptyPortfolioAutomatedList } from './useGetEmptyPortfolioAutomatedList';

/** For a crypto account that can't trade yet. */
export function CryptoPortfolioTabEmptyState() {
  const translate = useTranslate();
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', alignItems: 'center', paddingVertical: 20 }}>
      <CoreView width="100%" maxWidth={600}>
        <CoreText.Heading textAlign="center" lineHeight="compact" marginHorizontal={20} marginBottom={10}>
          {translate('crypto.empty-portfolio.title')}
        </CoreText.Heading>
        <CoreText.ContentLight textAlign="center" lineHeight="compact" marginHorizontal={20} marginBottom={35}>
          {translate('crypto.empty-portfolio.description')}
        </CoreText.ContentLight>
        <EmptyPortfolioAutomatedList />
      </CoreView>
    </CoreScrollView>
  );
}

/**
 * Types just the slice of the central state that the selector below reads.
 */
type ListsRoot = { automatedLists: { automatedListsById: Record<number, AutomatedInstrumentsList> } };

/**
 * Picks one of three views in a fixed order: the rows as soon as tickers are known, then the
 * retry, then skeletons. Since tickers are tested first, an error doesn't hide rows that can be
 * shown.
 */
function EmptyPortfolioAutomatedList() {
  const { data: listId, error, isLoading, refresh } = useGetEmptyPortfolioAutomatedList({});
  // Before the id is known there is nothing to look up, so the selector gives undefined, as it
  // does for an id the store doesn't hold.
  const list = useReduxState((state: ListsRoot) => (listId === undefined ? undefined : state.automatedLists.automatedListsById[listId]));
  const tickers = list?.instrumentSet?.instruments;
  // An empty array is truthy, so a list with no instruments draws no rows here rather than a
  // retry.
  if (tickers) return tickers.map((ticker) => <Row key={ticker} ticker={ticker} />);
  // The list may have come without the records of its instruments.
  if (error || list) return <Retry flex="unset" isLoading={isLoading} onRetry={refresh} />;
  // Reached with neither an error nor a list, so also before the first answer has come.
  return repeat(5, <InstrumentItemSkeleton />);
}

const Row = ({ ticker }: { ticker: string }) => (
  <CoreRow paddingRight={20}>
    <CoreView flex={1}>
      <InstrumentItem
        ticker={ticker}
        onPress={() => instrumentScreen.open({ ticker, mode: 'trading', sourceUI: 'crypto-empty-portfolio' }, { strategy: 'modal' })}
      />
    </CoreView>
    <Price ticker={ticker} />
  </CoreRow>
);

/**
 * A dash stands in until a price is known. The test is against undefined, so a price of 0 is still
 * formatted.
 */
function Price({ ticker }: { ticker: string }) {
  const instrument = useInstrument(ticker);
  const price = useInstrumentPrice(ticker);
  const format = useInstrumentPriceFormatter(instrument);
  return (
    <CoreView alignItems="flex-end">
      <CoreText.ContentStrong plain monospacedDigits lineHeight="compact">
        {price === undefined ? '–' : format(price)}
      </CoreText.ContentStrong>
      <InstrumentDeviationPercentText
        instrument={instrument}
        DeviationPercentTextComponent={DeviationPercentText.CaptionStrongCompact}
        SkeletonComponent={DeviationPercentTextSkeleton.CaptionStrongCompact}
      />
    </CoreView>
  );
}
