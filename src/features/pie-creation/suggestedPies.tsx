import type { ReactNode } from 'react';
import { notBuilt } from '@/core/util/notBuilt';

/** Ready-made pies for somebody who has nothing yet. */
export const useGetSuggestedPiesData = (_options: { enabled: boolean }) =>
  notBuilt('ready-made pies', { isLoadingWithNoData: false, shouldShowRetry: false, onRetry: () => {} });

export const SuggestedPiesContainer = (_props: { children?: ReactNode }) => notBuilt('ready-made pies', null);
export const StartWithPiesIcon = () => notBuilt('the sign of ready-made pies', null);
