import { useEffect } from 'react';
import { callOutsideService } from '@/core/analytics/callOutsideService';
import { SECURE_MASK_LAYER_ID, addLayer } from '@/core/layout/layers';
import { registerAndroidAppNativeBlurListener, registerAndroidAppNativeFocusListener } from '@/core/util/appState';
import { useEventCallback } from '@/core/util/hooks';
import { useIsInSight } from '@/core/util/sight';
import { createAppStore } from '@/core/util/stores';
import { hideFromAppSwitcher, preventCapture } from '@/platform/screenCapture';
import { SecureScreenMask } from './SecureScreenMask';

type State = {
  /** The app's window is out of focus while something secret is on display. */
  isInInactiveState: boolean;
  isSecureScreenEnabled: boolean;
  /** False while the system asks for a finger or a face: that takes the focus too. */
  isListeningForInactiveEvents: boolean;
};

export const useSecureScreenStore = createAppStore<State>('Follows the window and what is on display, whoever is logged in', () => ({
  isInInactiveState: false,
  isSecureScreenEnabled: false,
  isListeningForInactiveEvents: true,
}));

/** How many show a secret just now: the mask is on duty while there is one. */
let viewCount = 0;
let isWindowInFocus = true;
let closeMask: ((animated?: boolean) => void) | undefined;

function update(changes: Partial<State> = {}): void {
  const isSecureScreenEnabled = viewCount > 0;
  const { isListeningForInactiveEvents } = { ...useSecureScreenStore.getState(), ...changes };
  const isInInactiveState = isSecureScreenEnabled && isListeningForInactiveEvents && !isWindowInFocus;
  useSecureScreenStore.setState({ isSecureScreenEnabled, isInInactiveState, isListeningForInactiveEvents });
  if (isInInactiveState) {
    closeMask ??= addLayer({
      component: SecureScreenMask,
      zIndex: 'max',
      priority: { id: SECURE_MASK_LAYER_ID, schedule: false, importance: 'high' },
      getMaskColor: ({ transparent }) => transparent,
      onRemoved: () => (closeMask = undefined),
    });
  } else closeMask?.(false);
}

let isFollowing = false;
/** Where a secret is offered, or the first one to open after the window has lost its focus has no mask. */
export function followWindow(): void {
  if (isFollowing) return;
  isFollowing = true;
  const setFocus = (isInFocus: boolean) => () => {
    isWindowInFocus = isInFocus;
    update();
  };
  registerAndroidAppNativeBlurListener(setFocus(false));
  registerAndroidAppNativeFocusListener(setFocus(true));
}

/** The system's question for a finger or a face takes the focus, though it belongs to the app. */
export const setAreBiometricsAskedFor = (areAskedFor: boolean): void => update({ isListeningForInactiveEvents: !areAskedFor });

function showSecret(canBeCaptured: boolean): () => void {
  followWindow();
  const allowCapture = canBeCaptured ? hideFromAppSwitcher() : preventCapture();
  viewCount++;
  if (viewCount === 1) callOutsideService('productAnalytics', 'setSessionReplayPaused', true);
  update();
  return () => {
    allowCapture();
    viewCount--;
    if (viewCount === 0) callOutsideService('productAnalytics', 'setSessionReplayPaused', false);
    update();
  };
}

type Options = {
  isSecureScreenEnabled?: boolean;
  /** Its owner may keep a picture of it. */
  canBeCaptured?: boolean;
  onSecureScreenChange?: (isInInactiveState: boolean) => void;
};

/**
 * For a view that shows a secret: nobody takes its picture, no recorded session holds it, and a mask lies over the app while its window
 * isn't in focus.
 */
export function useSecureScreen({ isSecureScreenEnabled = true, canBeCaptured = false, onSecureScreenChange }: Options = {}): void {
  // A tab that was left keeps its screens.
  const isShown = useIsInSight() && isSecureScreenEnabled;
  useEffect(() => (isShown ? showSecret(canBeCaptured) : undefined), [isShown, canBeCaptured]);
  const tell = useEventCallback((is: boolean) => onSecureScreenChange?.(is));
  useEffect(
    () =>
      useSecureScreenStore.subscribe((state, previous) => {
        if (state.isInInactiveState !== previous.isInInactiveState && isSecureScreenEnabled) tell(state.isInInactiveState);
      }),
    [isSecureScreenEnabled, tell],
  );
}
