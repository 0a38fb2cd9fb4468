import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useOnce } from '@/core/util/hooks';
import type { InstrumentsListScreenParams } from './instrumentsListScreen';

/** The hook is the same for the component's life. */
export function useIsInstrumentListReadyForPresentation(params: Pick<InstrumentsListScreenParams, 'useIsReadyForPresentation'>): boolean {
  const useIsReady = useOnce(params.useIsReadyForPresentation ?? useIsAfterInitialInteractions);
  return useIsReady();
}
