/*
 * Sets out the hooks and components for suggested pies, with the props they accept. Every export
 * passes the same label to notBuilt, along with a value that stands for nothing to show: false,
 * null, or a result without groups.
 */
import type { ReactNode, Ref } from 'react';
import type { CoreScrollViewProps } from '@/core/ui/CoreScrollView';
import { EmptyArray } from '@/core/util/empty';
import { notBuilt } from '@/core/util/notBuilt';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';

// Ready-made pies for somebody who has nothing yet

/** Whether the customer's dealer offers any. */
export const useAreInstitutionalPiesEnabled = (): boolean => notBuilt('ready-made pies', false);

/**
 * The result has the fields of a finished request, neither loading nor failed. EmptyArray is one
 * shared constant, whereas onRetry is a new function on each call, so effects shouldn't depend on
 * it.
 */
export const useGetSuggestedPiesData = (_options?: { disableRequests?: boolean }) =>
  notBuilt('ready-made pies', {
    isLoading: false,
    isLoadingWithNoData: false,
    shouldShowRetry: false,
    onRetry: () => {},
    institutionalPieGroups: EmptyArray as readonly InstitutionalPieGroup[],
  });

type ContainerProps = { ref?: Ref<never>; scrollViewProps?: CoreScrollViewProps; children?: ReactNode };
export const SuggestedPiesContainer = (_props: ContainerProps) => notBuilt('ready-made pies', null);

/**
 * The three callbacks are required, and a press hands over the whole group rather than its id.
 */
type CarouselProps = {
  institutionalPieGroups: readonly InstitutionalPieGroup[];
  onPieGroupPress: (group: InstitutionalPieGroup) => void;
  onBrowseAllPies: () => void;
  onCreateCustomPie: () => void;
  institutionalPieButtonMode: 'footer' | 'forward-arrow';
  customChoiceTileMode: 'normal' | 'compact';
  tileWidth?: number;
  width?: number;
  webScrollArrowsGradient?: boolean;
};
export const SuggestedPiesCarousel = (_props: CarouselProps) => notBuilt('ready-made pies', null);

/** With a pie of one's own at its end; for the making of a pie. */
export const SuggestedPiesHorizontalList = () => notBuilt('ready-made pies', null);
