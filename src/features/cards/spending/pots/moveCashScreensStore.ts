import { createAppStore } from '@/core/util/stores';

/** Whoever wants to suggest moving cash asks first whether that is being done. */
export const useMoveCashScreensStore = createAppStore<{ isAnyMoveCashScreenOpened: boolean }>(
  'It says what is open, and nothing of the customer',
  () => ({
    isAnyMoveCashScreenOpened: false,
  }),
);
export const setIsAnyMoveCashScreenOpened = (isAnyMoveCashScreenOpened: boolean): void =>
  useMoveCashScreensStore.setState({ isAnyMoveCashScreenOpened });
