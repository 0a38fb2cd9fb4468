import { EmptyArray, EmptyFunction } from '@/core/util/empty';
import { useAreInstitutionalPiesEnabled } from '@/features/instruments/pieEligibility';
import { useGetSuggestedInstitutionalPies } from '@/features/pies/institutionalPieEndpoints';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';
import { useGetInstitutionalPiesLabels } from './institutionalPieGroups';

const nothing = {
  isLoading: false,
  isLoadingWithNoData: false,
  shouldShowRetry: false,
  onRetry: EmptyFunction as () => void,
  institutionalPieGroups: EmptyArray as readonly InstitutionalPieGroup[],
};

/** Ready-made pies for somebody who has nothing yet. Where the customer's dealer offers none, nobody is asked. */
export function useGetSuggestedPiesData({ disableRequests = false }: { disableRequests?: boolean } = {}): typeof nothing {
  const isOn = useAreInstitutionalPiesEnabled() && !disableRequests;
  // The next screen shows the pies by label.
  const labels = useGetInstitutionalPiesLabels(isOn ? {} : null);
  const groups = useGetSuggestedInstitutionalPies(isOn ? { query: {} } : null);
  if (!isOn) return nothing;
  return {
    isLoading: labels.isLoading || groups.isLoading,
    isLoadingWithNoData: labels.isLoadingWithNoData || groups.isLoadingWithNoData,
    shouldShowRetry: !!labels.error || !!groups.error,
    onRetry: () => void (groups.error ? groups : labels).refresh(),
    institutionalPieGroups: groups.data?.pieGroups ?? EmptyArray,
  };
}
