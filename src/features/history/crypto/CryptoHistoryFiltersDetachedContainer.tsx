/*
 * Shows the crypto history filters apart from the list, fading from the placeholder to the filters
 * once all choices are there. The chosen values live in the global filters store, which a detached
 * list reads too: that is how a choice made here reaches the list. Placeholder and filters get the
 * same margin.
 */
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { useGlobalCryptoHistoryFiltersStore } from '../filters/cryptoHistoryFilters';
import { CryptoHistoryFilters, MissingCryptoHistoryFilters } from './CryptoHistoryFilters';
import { useCryptoHistoryFilterChoices } from './useCryptoHistoryFilterChoices';

/** Closer to the cell's sides than what scrolls in other cells. */
export const DetachedFiltersHorizontalMargin = 16;

/** The filters in a cell of their own. */
export function CryptoHistoryFiltersDetachedContainer() {
  const filtersStore = useGlobalCryptoHistoryFiltersStore();
  const { choices } = useCryptoHistoryFilterChoices();
  return (
    <CoreView flex={1} justifyContent="center">
      <CoreAnimations.FadeInOut
        condition={choices !== null}
        FalseComponent={MissingCryptoHistoryFilters}
        f_paddingHorizontal={DetachedFiltersHorizontalMargin}
      >
        {choices && <CryptoHistoryFilters {...choices} filtersStore={filtersStore} paddingHorizontal={DetachedFiltersHorizontalMargin} />}
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}
