/*
 * Maps each kind of portfolio item to the component that draws it. renderPortfolioItem is a plain
 * function that calls no hooks, so the cases that need one go through the small components below
 * it. InView passes a row's visibility down as focus. The rows of positions and pending orders
 * share their borders, margins and shortcut through getPlace and useOpenInstrumentFromShortcut.
 */
import type { ReactElement, ReactNode } from 'react';
import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useFetchAllPies } from '@/features/pies/fetchPies';
import { IsaReplaceableFundsSection } from '@/features/tax/IsaReplaceableFunds';
import { IsaUtilization, SippUtilization } from '@/features/tax/wrapperSections';
import { CfdOpenPositionItem } from '@/features/trading/CfdOpenPositionItem';
import { useOpenCryptoTradeWithSearch } from '@/features/trading/openTradeWithSearch';
import { PendingOrderItem } from '@/features/trading/PendingOrderItem';
import {
  CfdPortfolioTradingOrderGroupHeaderPrice,
  EquityPortfolioPendingOrdersHeaderPrice,
  PortfolioTradingOrderGroupHeader,
} from '@/features/trading/PortfolioTradingOrderGroupHeader';
import { AccountTradingDataRetryComponent } from '@/store/account/AccountTradingDataRetryComponent';
import { isTradingTypeCfd, useAccountTradingType } from '@/store/customer/customer';
import { PortfolioAnalysisSection } from '../ai-analysis/PortfolioAnalysisSection';
import { EquityPortfolioAllocationSection } from '../allocation/EquityPortfolioAllocationSection';
import { CfdAllocation } from '../cfd/CfdAllocation';
import { CfdPortfolioCreatePositionTile } from '../cfd/CfdPortfolioCreatePositionTile';
import { CfdPortfolioOpenPositionsGroupHeaderResult } from '../cfd/CfdPortfolioOpenPositionsGroupHeaderResult';
import { EquityPortfolioCashSection } from '../EquityPortfolioCashSection';
import { EquityPortfolioInvestmentItem } from '../EquityPortfolioInvestmentItem';
import { EquityPortfolioNoSearchResults } from '../EquityPortfolioNoResults';
import { useDetachedRelatedOpenScreenBehaviour, useOpenInstrumentFromEquityPortfolio } from '../invest/equityPortfolioTab';
import { EquityPortfolioTabCreatePieTile } from '../pies/CreatePieTile';
import { PieRow } from '../pies/PieRow';
import { PortfolioTabSectionHeader } from '../sections/PortfolioTabSectionHeader';
import { InvestmentsToolbar } from '../sorting-and-filters/InvestmentsToolbar';
import { useInvestmentsSearch } from '../sorting-and-filters/search';
import type { GroupPlace, InvestmentItem, PortfolioItem } from './portfolioItems';
import { useIsViewable } from './viewable';

/** The last row of a group leaves room below itself. */
const getPlace = ({ isFirstItemInGroup, isLastItemInGroup }: GroupPlace) => ({
  hasBorder: true,
  isFirstItem: isFirstItemInGroup,
  isLastItem: isLastItemInGroup,
  marginBottom: isLastItemInGroup ? 20 : 0,
  marginHorizontal: 20,
  sourceUI: 'portfolio',
});

/**
 * Switching on item.type narrows the item, so each case can read its own fields, such as
 * positionId. With strict null checks a new item type without a case fails to compile, because
 * falling out of the switch would give undefined, which the return type leaves out.
 */
export function renderPortfolioItem({ item, index }: { item: PortfolioItem; index: number }): ReactElement | null {
  switch (item.type) {
    case 'section-header':
      // The index counts the rows of the whole list, so only a header at its very top goes without
      // a separator.
      return <PortfolioTabSectionHeader type={item.sectionType} hasTopSeparator={index > 0} />;
    case 'investment':
      return <InvestmentRow item={item} />;
    case 'pie':
      return <PieRow pie={item.pie} hideBottomSeparator={item.isLast} />;
    case 'position-group-header':
      return (
        <InView item={item}>
          <PortfolioTradingOrderGroupHeader
            ticker={item.ticker}
            Price={CfdPortfolioTradingOrderGroupHeaderPrice}
            RightComponent={CfdPortfolioOpenPositionsGroupHeaderResult}
            openInstrumentSourceUI="portfolio-position-group-header"
            testID="position-group-header"
            instrumentNameTestID="open-position-instrument-name"
          />
        </InView>
      );
    // The item itself is passed as the place, since it carries the first and last flags that
    // getPlace reads.
    case 'position-group-item':
      return (
        <InView item={item}>
          <PositionRow positionId={item.positionId} place={item} />
        </InView>
      );
    case 'pending-order-group-header':
      return (
        <InView item={item}>
          <PendingOrderGroupHeader ticker={item.ticker} />
        </InView>
      );
    case 'pending-order-group-item':
      return (
        <InView item={item}>
          <PendingOrderRow orderId={item.orderId} place={item} />
        </InView>
      );
    case 'investments-toolbar':
      return <InvestmentsToolbar />;
    case 'create-pie-cta':
      return <EquityPortfolioTabCreatePieTile />;
    // Two item types share one component, and the flag is all that sets them apart.
    case 'no-results':
    case 'no-results-with-active-filters':
      return <EquityPortfolioNoSearchResults hasSelectedFilters={item.type === 'no-results-with-active-filters'} />;
    case 'retry-investments':
      return (
        <AccountTradingDataRetryComponent
          flex="unset"
          marginVertical={40}
          spaceBetweenMessageAndButton={10}
          ButtonComponent={CoreButton.SecondaryTiny}
        />
      );
    case 'retry-pies':
      return <PiesRetry />;
    case 'empty-investments':
      return <EmptyInvestments />;
    case 'cash':
      return <EquityPortfolioCashSection />;
    case 'allocation':
      return (
        <InView item={item}>
          <EquityPortfolioAllocationSection />
        </InView>
      );
    case 'portfolio-analysis':
      return <PortfolioAnalysisSection />;
    case 'isa-replaceable-funds':
      return <IsaReplaceableFundsSection />;
    case 'isa-allowance':
      return <IsaUtilization />;
    case 'sipp-allowance':
      return <SippUtilization />;
    case 'create-position-cta':
      return <CfdPortfolioCreatePositionTile />;
    case 'cfd-allocation':
      return <CfdAllocation />;
  }
}

/** What is drawn ahead of the scrolling rests until it comes into view. */
const InView = ({ item, children }: { item: PortfolioItem; children: ReactNode }) => (
  <FocusExtensionProvider isFocused={useIsViewable(item)}>{children}</FocusExtensionProvider>
);

/**
 * The query comes from the context that PortfolioList provides and not from the item. It is handed
 * to the hook that makes the opener, so opening an instrument takes account of the search under
 * way.
 */
function InvestmentRow({ item: { ticker, isLast } }: { item: InvestmentItem }) {
  const { query } = useInvestmentsSearch();
  return (
    <EquityPortfolioInvestmentItem
      ticker={ticker}
      openInstrument={useOpenInstrumentFromEquityPortfolio(query)}
      hideBottomSeparator={isLast}
      testID="eq-portfolio-tab-investment-item"
    />
  );
}

/**
 * Gives an opener for the shortcut on a position or a pending order. The behaviour is read while
 * rendering, because the returned function runs later, on a press, where hooks can't be called.
 */
function useOpenInstrumentFromShortcut() {
  const behaviour = useDetachedRelatedOpenScreenBehaviour();
  return (ticker: string) => void instrumentScreen.open({ ticker, sourceUI: 'orders-shortcut', mode: 'trading' }, { behaviour });
}

/**
 * The handler and testID stand after the spread, so they would win over keys of the same name from
 * getPlace. An item flagged as last gets a marginBottom of 20, any other 0.
 */
const PositionRow = ({ positionId, place }: { positionId: string; place: GroupPlace }) => (
  <CfdOpenPositionItem
    positionId={positionId}
    {...getPlace(place)}
    openInstrumentFromShortcut={useOpenInstrumentFromShortcut()}
    testID="cfd-portfolio-open-position-item"
  />
);

/**
 * Pending orders occur in CFD accounts and others alike. This row is the same for both, and only
 * the header of the group depends on the trading type.
 */
const PendingOrderRow = ({ orderId, place }: { orderId: string; place: GroupPlace }) => (
  <PendingOrderItem
    orderId={orderId}
    {...getPlace(place)}
    openInstrumentFromShortcut={useOpenInstrumentFromShortcut()}
    testID="portfolio-pending-order-item"
  />
);

/**
 * Picks the price component by trading type: a CFD account gets the one that its position headers
 * use, any other the equity one. This is a component and not part of the switch because the
 * trading type comes from a hook.
 */
function PendingOrderGroupHeader({ ticker }: { ticker: string }) {
  const isCfd = isTradingTypeCfd(useAccountTradingType());
  return (
    <PortfolioTradingOrderGroupHeader
      ticker={ticker}
      Price={isCfd ? CfdPortfolioTradingOrderGroupHeaderPrice : EquityPortfolioPendingOrdersHeaderPrice}
      openInstrumentSourceUI="portfolio-pending-order-group-header"
      testID="pending-order-group-header"
      instrumentNameTestID="pending-order-instrument-name"
    />
  );
}

/**
 * isLoading and refresh come from the same useFetchAllPies call, so the retry shows the state of
 * the fetch it starts. It is laid out horizontally with flex unset and a minHeight of 80, as one
 * row among others.
 */
function PiesRetry() {
  const { isLoading, refresh } = useFetchAllPies();
  return (
    <Retry
      horizontal
      flex="unset"
      minHeight={80}
      paddingHorizontal={20}
      message={useTranslate()('portfolio.pies-missing')}
      ButtonComponent={CoreButton.SecondaryTiny}
      isLoading={isLoading}
      onRetry={refresh}
    />
  );
}

/**
 * Stands for an account with no investments at all, unlike 'no-results', which means that a search
 * found none. Its button opens a crypto trade with search, so the row suits crypto accounts, and
 * useCryptoPortfolioItems adds it for them.
 */
function EmptyInvestments() {
  const translate = useTradingTypeSpecificTranslate();
  const open = useOpenCryptoTradeWithSearch();
  return (
    <CoreView minHeight={200} gap={16} alignItems="center" justifyContent="center" padding={20}>
      <CoreText.ContentLight textAlign="center">{translate('label.no-investments-yet')}</CoreText.ContentLight>
      <CoreButton.PrimaryTiny text={translate('UIControls.buyCrypto')} onPress={() => open({ sourceUI: 'portfolio-empty-investments' })} />
    </CoreView>
  );
}
