/*
 * Shows one switch row for each investment filter, then flips, stores and logs the filter that is
 * pressed. The rows read the portfolio tab store and a press writes to it, so no copy of the state
 * is kept here and a switch moves only once the store has changed.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { EquityInvestmentsFiltersArray } from '@/core/schemas/portfolioSettings';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { logEquityPortfolioOptions, storeInvestmentsFilters, useEquityPortfolioTabStore } from '../equityPortfolioTabStore';

export function EquityPortfolioInvestmentsFiltersFlyoutContent() {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const { investmentsFilters, setInvestmentsFilter } = useEquityPortfolioTabStore();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(insets)}>
      {EquityInvestmentsFiltersArray.map((filter, index) => (
        <ListItem.Master
          key={filter}
          switch
          title={translate(`portfolio.filter.${filter}`) ?? ''}
          selected={investmentsFilters[filter]}
          bottomSeparator={index < EquityInvestmentsFiltersArray.length - 1}
          onPress={() => {
            // The new value is the inverse of what this render read. The setter has to run first:
            // the two calls after it are handed no filter value, so the change must already be in
            // the store.
            setInvestmentsFilter(filter, !investmentsFilters[filter]);
            storeInvestmentsFilters();
            logEquityPortfolioOptions('filters-changed');
          }}
        />
      ))}
    </CoreView>
  );
}
