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
  // The next screen shows the pies by label, and asks for them itself where they fail here.
  useGetInstitutionalPiesLabels(isOn ? {} : null);
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetSuggestedInstitutionalPies(isOn ? { query: {} } : null);
  if (!isOn) return nothing;
  return {
    isLoading,
    isLoadingWithNoData,
    shouldShowRetry: !!error && !data,
    onRetry: () => void refresh(),
    institutionalPieGroups: data?.pieGroups ?? EmptyArray,
  };
}
