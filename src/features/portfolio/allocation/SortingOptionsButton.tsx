/*
 * Renders an icon button that opens the sorting flyout of the portfolio, with a callback that
 * supplies the 'allocation' mode.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { equityPortfolioSortingFlyout } from '../sorting-and-filters/equityPortfolioSortingFlyout';

export const SortingOptionsButton = () => (
  <CoreButton.Icon
    icon="convert-orientation-vertical"
    iconSize={22}
    aria-label={useTranslate()('label.sorting-order')}
    onPress={equityPortfolioSortingFlyout.useOpen(() => ({ mode: 'allocation' }))}
    testID="allocation-sorting"
  />
);
