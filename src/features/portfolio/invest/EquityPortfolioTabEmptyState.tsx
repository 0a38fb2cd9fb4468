/*
 * Shows what an account without holdings sees: suggested pies where they are enabled, otherwise a
 * column of promos. Both states share the scrolling set-up, in which one ref serves the scroll
 * view and the scroll to top, and the scroll handler drives the header's separator. Portfolio
 * transfers under way stand first in either state. The promos are built anew at each render from
 * the hooks' answers, and the interest promo depends on the type of account as well.
 */
import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useScrollToTop } from '@/core/layout/useScrollToTop';
import { useAnimatedHeaderSeparator } from '@/core/ui/components/headerSeparator';
import type { PromoProps } from '@/core/ui/components/Promo';
import { PromosContainer } from '@/core/ui/components/PromosContainer';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { StocksBulkSmallImage } from '@/core/ui/images/investingImages';
import { InterestOnCashSmallImage } from '@/core/ui/images/moneyImages';
import { filterFalsy } from '@/core/util/collections';
import { useAreInstitutionalPiesEnabled } from '@/features/instruments/pieEligibility';
import { SuggestedPiesContainer } from '@/features/pie-creation/SuggestedPiesContainer';
import { useInvestInPiesPromoProps } from '@/features/pies/useInvestInPiesPromoProps';
import { searchScreen } from '@/features/search/searchScreen';
import { useIsInterestOffered } from '@/features/wallets/interestRules';
import { openInterestOnCash } from '@/features/wallets/openInterestOnCash';
import { useAccountTradingType } from '@/store/customer/customer';
import { SuggestedPiesContent } from '../pies/SuggestedPiesContent';
import { EquityPortfolioTabPortfolioTransfersList } from './EquityPortfolioTabPortfolioTransfersList';
import { usePortfolioTransferPromoProps } from './usePortfolioTransferPromoProps';

const sourceUI = 'empty-portfolio';
/**
 * Growing to the full height lets short content be centred, while longer content still scrolls.
 */
const container = { flexGrow: 1, justifyContent: 'center' } as const;

/** Cash earns nothing in accounts that only trade coins or prices. */
export function useShouldDisplayInterestOnCashPromo(): boolean {
  const tradingType = useAccountTradingType();
  const isOffered = useIsInterestOffered();
  // Both conditions must hold: a CRYPTO account gets false even where interest is offered.
  return isOffered && (tradingType === 'EQUITY' || tradingType === 'ISA');
}

/** For an Invest, ISA or pension account that can't trade yet. */
export const EquityPortfolioTabEmptyState = () =>
  useAreInstitutionalPiesEnabled() ? <SuggestedPiesState /> : <DisabledInstitutionalPiesState />;

function SuggestedPiesState() {
  // The separator and the handler come from one call and belong together; the handler of another
  // call would not move this separator.
  const { AnimatedHeaderSeparator, onScrollUpdateAnimatedHeaderSeparator } = useAnimatedHeaderSeparator();
  const scrollView = useRef(null);
  // Takes the same ref as the scroll view below. Without it there, this hook would have nothing to
  // scroll.
  useScrollToTop(scrollView);
  return (
    <CoreView flex={1}>
      <AnimatedHeaderSeparator />
      <SuggestedPiesContainer
        ref={scrollView}
        scrollViewProps={{ contentContainerStyle: container, onScroll: onScrollUpdateAnimatedHeaderSeparator }}
      >
        <EquityPortfolioTabPortfolioTransfersList />
        <SuggestedPiesContent />
      </SuggestedPiesContainer>
    </CoreView>
  );
}

/** Where no ready-made pies are offered. */
function DisabledInstitutionalPiesState() {
  const text = useTranslate();
  const { AnimatedHeaderSeparator, onScrollUpdateAnimatedHeaderSeparator } = useAnimatedHeaderSeparator();
  // Measured by the transfers list's onLayout and passed to the promos as their top offset. It
  // stays 0 as long as no transfers are laid out, since that list renders nothing when it is
  // empty.
  const [transfersHeight, setTransfersHeight] = useState(0);
  const scrollView = useRef(null);
  useScrollToTop(scrollView);
  const pies = useInvestInPiesPromoProps('invest-in-pies-empty-portfolio');
  const transfer = usePortfolioTransferPromoProps();
  const hasInterest = useShouldDisplayInterestOnCashPromo();
  // The order here is the order handed to the container. Entries that are falsy drop out, so
  // hasInterest && {...} leaves no gap when it is false. In the first promo dismissible comes
  // after the spread and so overrides whatever the hook returned.
  const promos = filterFalsy<PromoProps>([
    // These two can't be sent away: nothing would be left below the question.
    { ...pies, dismissible: false },
    {
      dismissible: false,
      id: 'discover-stocks-empty-portfolio',
      ImageComponent: StocksBulkSmallImage,
      text: text('promo.invest-manually.title'),
      buttonText: text('promo.invest-manually.button'),
      // Opens the search in its watchlist mode with an empty folder history, as the customer comes
      // from no folder.
      onPress: () => searchScreen.open({ mode: 'add-to-watchlist', sourceUI: 'discover-stocks-promo', folderNavigationHistory: [] }),
    },
    transfer,
    hasInterest && {
      id: 'interest-on-cash-empty-portfolio',
      ImageComponent: InterestOnCashSmallImage,
      text: text('promo.interest-on-cash.title'),
      buttonText: text('UIControls.learnMore'),
      // Wrapped in a function so that it opens on a press, not while the promos are being built.
      onPress: () => openInterestOnCash({ sourceUI }),
    },
  ]);
  // The safe area hook in the markup below runs at each render like those above, so that promos
  // container must not be put behind a condition while the call stays inside it.
  return (
    <CoreView flex={1}>
      <AnimatedHeaderSeparator />
      <CoreScrollView
        ref={scrollView}
        contentContainerStyle={container}
        onScroll={onScrollUpdateAnimatedHeaderSeparator}
        testID="scroll-view"
      >
        <EquityPortfolioTabPortfolioTransfersList onLayout={({ nativeEvent }) => setTransfersHeight(nativeEvent.layout.height)} />
        <CoreView flexGrow={1} justifyContent="center" testID="equity-portfolio-tab-empty-state">
          <PromosContainer
            promos={promos}
            title={text('Portfolio.empty')}
            containerOffsetTop={transfersHeight}
            marginBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}
          />
        </CoreView>
      </CoreScrollView>
    </CoreView>
  );
}
