import { useGetFeaturedListEndpoint } from '../automatedListCalls';

/** `data` is the list's id: the list itself is among the automated lists. */
export const useGetFeaturedList = Object.assign(
  () => {
    const { data, refresh, isLoading, error } = useGetFeaturedListEndpoint({});
    return { data: data?.data.id, refresh, isLoading, error };
  },
  { execute: () => useGetFeaturedListEndpoint.execute({}) },
);
