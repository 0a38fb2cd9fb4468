import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { logEquityPortfolioOptions, storeInvestmentsFilters, useEquityPortfolioTabStore } from './equityPortfolioTabStore';

export const EquityPortfolioNoResultsHeight = 200;

export function EquityPortfolioNoResults({ text, Button }: { text?: string; Button?: ComponentType }) {
  const translate = useTranslate();
  return (
    <CoreView minHeight={EquityPortfolioNoResultsHeight} paddingHorizontal={20} alignItems="center" justifyContent="center">
      <CoreText.ContentLight color="text2" textAlign="center" lineHeight="compact">
        {text ?? translate('Search.noResults')}
      </CoreText.ContentLight>
      {Button && <Button />}
    </CoreView>
  );
}

function ClearFiltersButton() {
  return (
    <CoreButton.SecondarySmall
      marginTop={16}
      text={useTranslate()('UIControls.clearFilters')}
      onPress={() => {
        useEquityPortfolioTabStore.getState().resetInvestmentsFilters();
        storeInvestmentsFilters();
        logEquityPortfolioOptions('filters-cleared');
      }}
    />
  );
}

/** With filters set, they may be why. */
export function EquityPortfolioNoSearchResults({ hasSelectedFilters }: { hasSelectedFilters: boolean }) {
  const translate = useTranslate();
  return hasSelectedFilters ? (
    <EquityPortfolioNoResults text={translate('Search.noResultsFiltersActive')} Button={ClearFiltersButton} />
  ) : (
    <EquityPortfolioNoResults />
  );
}
