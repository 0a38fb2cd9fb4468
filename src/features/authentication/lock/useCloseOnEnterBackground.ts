import { useEffect } from 'react';
import type { ScreenNavigation } from '@/core/layout/screenProps';
import { getCurrentAppState, useOnAppDidEnterBackground } from '@/core/util/appState';
import { useOnce } from '@/core/util/hooks';
import type { PasscodeOpenReason } from '../passcodeScreens';
import { useCustomerPasscodeValue } from '../passcodeStorage';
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

/** For what asks for a passcode, old or new: once another has taken its place, there is nothing left to ask. */
export function useCloseWithNewPasscode(navigation: ScreenNavigation | undefined): void {
  const passcode = useCustomerPasscodeValue();
  const before = useOnce(passcode);
  useEffect(() => {
    if (passcode !== before) navigation?.close();
  }, [passcode, before, navigation]);
}
