import { useEffect, useRef, useState } from 'react';
import { Platform, type ViewInstance } from 'react-native';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { holdPress } from '@/core/ui/pressThroughGuard';
import { useEventCallback, useOneAtATime } from '@/core/util/hooks';
import {
  checkAreSocialTermsAcceptedInLocalStorage,
  ensureCustomerHasAcceptedSocialDisclaimer,
  fetchDidAcceptSocialTerms,
  useGetDidAcceptSocialTerms,
} from '../socialTerms';

/** A browser's way to begin without a touch. */
const wheel = (onWheel: () => void): object => (Platform.OS === 'web' ? { onWheel } : {});

/** In a browser, the keyboard and a screen reader get at what lies beneath the guard. */
function holdKeysBeneath(guard: HTMLElement, ask: (pressed: EventTarget | null) => void): () => void {
  const page = guard.parentElement;
  const hold = (event: MouseEvent | KeyboardEvent) => {
    if (event.target === guard || checkAreSocialTermsAcceptedInLocalStorage()) return;
    // Whoever only goes from one button to the next, or reloads the page, may.
    if ('key' in event && (event.ctrlKey || event.metaKey || (event.key.length > 1 && event.key !== 'Enter'))) return;
    event.preventDefault();
    event.stopPropagation();
    ask(event.target);
  };
  page?.addEventListener('click', hold, true);
  page?.addEventListener('keydown', hold, true);
  return () => {
    page?.removeEventListener('click', hold, true);
    page?.removeEventListener('keydown', hold, true);
  };
}

/** Lies over all of a screen, also what lies over the rest there: the first touch asks for the community's terms, until the customer agrees. */
export function SocialTermsGuard({ sourceUI }: { sourceUI: string }) {
  const [isAccepted, setIsAccepted] = useState(checkAreSocialTermsAcceptedInLocalStorage);
  useEffect(() => {
    const note = (didAccept: boolean | undefined) => didAccept && setIsAccepted(true);
    void fetchDidAcceptSocialTerms().then(note);
    // Also what they agree to on another screen, or in the column beside this one.
    return useGetDidAcceptSocialTerms.onDataUpdated((data) => note(data?.disclaimerAccepted));
  }, []);
  const ask = useOneAtATime(async (press?: () => void) => {
    if (!(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI }))) return;
    setIsAccepted(true);
    press?.();
  });
  const guard = useRef<ViewInstance>(null);
  const askByKey = useEventCallback((pressed: EventTarget | null) => void ask(() => pressed instanceof HTMLElement && pressed.click()));
  useEffect(() => {
    if (Platform.OS === 'web' && !isAccepted && guard.current) return holdKeysBeneath(guard.current as unknown as HTMLElement, askByKey);
  }, [isAccepted, askByKey]);
  if (isAccepted) return null;
  return (
    <CoreView
      ref={guard}
      style={fillParent}
      zIndex={2}
      onStartShouldSetResponderCapture={() => true}
      onResponderGrant={(touch) => void ask(holdPress(touch))}
      {...wheel(() => void ask())}
      testID="social-terms-guard"
    />
  );
}
