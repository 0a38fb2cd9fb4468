/*
 * Lays out the search bar, the new-pie button, the sorting button and the filter button above the
 * investments. The search comes from a context which the list's owner provides, while sorting and
 * filters open flyouts that write to the portfolio tab store themselves. Nothing chosen in them
 * therefore comes back through this toolbar.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { FilterIconButton } from '@/core/ui/components/FilterIconButton';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useOpenCreatePie } from '@/features/pie-creation/openCreatePieFlow';
import { useAccountTradingType } from '@/store/customer/customer';
import { useEquityPortfolioHasCustomerSetFilter } from '../equityPortfolioTabStore';
import { useHasNewPieButton } from '../invest/equityItems';
import { equityPortfolioInvestmentsFiltersFlyout } from './equityPortfolioInvestmentsFiltersFlyout';
import { equityPortfolioSortingFlyout } from './equityPortfolioSortingFlyout';
import { useInvestmentsSearch } from './search';

/**
 * The literal type is needed: a plain string would not fit the flyout's mode, which is either
 * 'portfolio' or 'allocation'.
 */
const openSorting = () => ({ mode: 'portfolio' as const });

/** Search, order and filters of the investments. Coins have no filters. */
export function InvestmentsToolbar() {
  // The focus handler is taken out because the search bar knows it as onFocus; the remaining
  // fields are spread under their own names. With no provider above, the context's default gives
  // an empty query and handlers that do nothing.
  const { onSearchBarFocus, ...search } = useInvestmentsSearch();
  const isCrypto = useAccountTradingType() === 'CRYPTO';
  return (
    <CoreRow gap={10} paddingVertical={10} paddingLeft={20} paddingRight={15}>
      <CoreView flex={1}>
        <SearchBar {...search} onFocus={onSearchBarFocus} testID="investments-search" />
      </CoreView>
      {!isCrypto && <NewPieButton />}
      <SortingButton />
      {!isCrypto && <FilterButton />}
    </CoreRow>
  );
}

/**
 * A component of its own, so that the toolbar can leave it out for crypto accounts without
 * skipping hooks within its own render. When the last hook says no, it renders nothing.
 */
function NewPieButton() {
  const translate = useTranslate();
  const { open } = useOpenCreatePie({ mode: 'choose-pie-type', sourceUI: 'portfolio-toolbar', initialTab: 'institutional' });
  return useHasNewPieButton() && <CoreButton.SecondarySmall text={translate('label.new-pie')} onPress={() => open()} testID="new-pie" />;
}

function SortingButton() {
  const translate = useTranslate();
  return (
    <CoreView
      onPress={equityPortfolioSortingFlyout.useOpen(openSorting)}
      aria-label={translate('Accessibility.sort')}
      testID="investments-sorting"
    >
      <Icon name="convert-orientation-vertical" size={22} containerSize={32} color="icon" />
    </CoreView>
  );
}

/**
 * Its hooks, too, run only where the button is mounted. The filters flyout takes no parameters,
 * hence the bare useOpen.
 */
function FilterButton() {
  const hasFilter = useEquityPortfolioHasCustomerSetFilter();
  return <FilterIconButton hasSelection={hasFilter} onPress={equityPortfolioInvestmentsFiltersFlyout.useOpen()} />;
}
