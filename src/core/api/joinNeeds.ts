/** What an endpoint's hook gives, or anything else that is fetched and tells as much. */
export type Need = {
  data: unknown;
  /** Stays until there is data. */
  error: unknown;
  isLoading?: boolean;
  isLoadingWithNoData?: boolean;
  isLoadingFirstPage?: boolean;
  refresh: () => unknown;
};

const hasFailed = ({ data, error }: Need): boolean => data == null && error != null;
const isAwaited = ({ data, isLoadingWithNoData, isLoadingFirstPage }: Need): boolean =>
  data == null && !!(isLoadingWithNoData || isLoadingFirstPage);

/**
 * Several as one: it loads until all are there, has failed as soon as one has, and `refresh` asks for all that is missing. What has no
 * payload isn't needed; an empty answer is one.
 */
export function joinNeeds(...needs: readonly Need[]) {
  const failed = needs.filter(hasFailed);
  const missing = needs.filter((need) => hasFailed(need) || isAwaited(need));
  return {
    data: missing.length === 0 ? true : null,
    error: failed[0]?.error ?? null,
    isLoading: missing.some(({ isLoading, isLoadingFirstPage }) => isLoading || isLoadingFirstPage),
    isLoadingWithNoData: missing.length > 0 && failed.length === 0,
    refresh: async () => void (await Promise.all((missing.length > 0 ? missing : needs).map(({ refresh }) => refresh()))),
  };
}
