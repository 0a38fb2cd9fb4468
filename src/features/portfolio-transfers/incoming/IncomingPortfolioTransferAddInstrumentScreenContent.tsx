import { useEffect } from 'react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { SearchImage } from '@/core/ui/images/outcomeImages';
import { fetchInitialSearchData } from '@/features/search/fetchInitialSearchData';
import { isSearchReadyForUse } from '@/features/search/searchSlice';
import { WithSearchResultsOverlay } from '@/features/search/WithSearchResultsOverlay';

export function useMaybeFetchInitialSearchData(): void {
  useEffect(() => {
    if (!getReduxState(isSearchReadyForUse)) fetchInitialSearchData();
  }, []);
}

export function IncomingPortfolioTransferAddInstrumentScreenContent() {
  useIncomingPortfolioTransferSetFocusedScreen();
  useMaybeFetchInitialSearchData();
  const translate = useTranslate();
  return (
    <CoreView flex={1} backgroundColor="mainBackground">
      <WithSearchResultsOverlay hideRecentSearches>
        <CentredPresentationView
          ImageComponent={SearchImage}
          title={translate('portfolio-transfer.incoming.add-asset.title')}
          subtitle={translate('portfolio-transfer.incoming.add-asset.description')}
        />
      </WithSearchResultsOverlay>
    </CoreView>
  );
}
