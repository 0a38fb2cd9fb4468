import { useEffect, useRef } from 'react';
import { type Transaction, createTransaction } from '@/core/analytics/crashReporter';
import { createAccountStore } from '@/core/util/stores';

/** Stays when it has finished: only an account's first opening of the tab is measured. */
const useTrace = createAccountStore<{ trace?: Transaction }>(() => ({}));

export function maybeCreateEquityPortfolioTabLoadTransaction(): Transaction | undefined {
  if (useTrace.getState().trace) return undefined;
  const trace = createTransaction('equityPortfolioTabLoad');
  useTrace.setState({ trace });
  return trace;
}

export function finishEquityPortfolioTabLoadTransaction(isSuccess: boolean, newName?: string): void {
  const { trace } = useTrace.getState();
  if (newName !== undefined) trace?.updateName(newName);
  trace?.finish(isSuccess ? 'success' : 'error');
}

/** Ends the measurement once the portfolio, or what stands for it after a failure, can be drawn. */
export function useFinishEquityPortfolioTabLoad(isLoading: boolean, hasFailed: boolean): void {
  const isFirstRender = useRef(true);
  useEffect(() => {
    if (!isLoading)
      finishEquityPortfolioTabLoadTransaction(!hasFailed, isFirstRender.current ? 'equityPortfolioTabLoadWithPrefetch' : undefined);
    isFirstRender.current = false;
    // oxlint-disable-next-line react/exhaustive-deps -- measured up to the first end of loading; a later failure is none of it
  }, [isLoading]);
}
