import { useEffect } from 'react';
import type { ScreenNavigation } from '@/core/layout/screenProps';
import { getCurrentAppState, useOnAppDidEnterBackground } from '@/core/util/appState';
import type { PasscodeOpenReason } from '../passcodeScreens';
import { canDelayPasscodeMigration } from './passcodeRules';

/**
 * A screen with a passcode on it doesn't outlast a trip to the background, and one that can't be put off isn't closed by hand. A reset
 * can be left: the lock lies beneath.
 */
export function useCloseOnEnterBackground(navigation: ScreenNavigation | undefined, reason?: PasscodeOpenReason): void {
  useEffect(
    () =>
      navigation?.addBackHandler(({ isClosingWholeGroup, abort }) => {
        if (reason === 'reset' || !isClosingWholeGroup || getCurrentAppState() === 'background') return;
        if (!canDelayPasscodeMigration()) abort();
      }),
    [navigation, reason],
  );
  useOnAppDidEnterBackground(() => navigation?.close());
}
