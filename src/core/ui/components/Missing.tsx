import type { ComponentType } from 'react';
import { type Need, joinNeeds } from '@/core/api/joinNeeds';
import { Loader } from '../Loader';
import { Retry, type RetryProps } from '../Retry';

type Props = Omit<RetryProps, 'onRetry' | 'isLoading'> & {
  /** All that has to be there, also what is there already. */
  of: readonly Need[];
  /** In the size of what comes. */
  Placeholder?: ComponentType;
};

/** Stands where something can't be drawn yet: a placeholder while it loads, then the way to ask again for all that is missing. */
export function Missing({ of: needs, Placeholder = Loader, ...retry }: Props) {
  const { isLoadingWithNoData, isLoading, refresh } = joinNeeds(...needs);
  return isLoadingWithNoData ? <Placeholder /> : <Retry {...retry} isLoading={isLoading} onRetry={refresh} />;
}
