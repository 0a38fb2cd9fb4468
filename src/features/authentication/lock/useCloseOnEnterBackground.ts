import { useEffect } from 'react';
import type { ScreenNavigation } from '@/core/layout/screenProps';
import { getCurrentAppState, useOnAppDidEnterBackground } from '@/core/util/appState';
import { canDelayPasscodeMigration } from '../passcodeRules';

/** A screen with a passcode on it doesn't outlast a trip to the background, and one that can't be put off isn't closed by hand. */
export function useCloseOnEnterBackground(navigation: ScreenNavigation | undefined): void {
  useEffect(
    () =>
      navigation?.addBackHandler(({ isClosingWholeGroup, abort }) => {
        if (isClosingWholeGroup && getCurrentAppState() !== 'background' && !canDelayPasscodeMigration()) abort();
      }),
    [navigation],
  );
  useOnAppDidEnterBackground(() => navigation?.close());
}
