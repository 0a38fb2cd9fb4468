import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { useOneAtATime } from '@/core/util/hooks';
import {
  checkAreSocialTermsAcceptedInLocalStorage,
  ensureCustomerHasAcceptedSocialDisclaimer,
  fetchDidAcceptSocialTerms,
  useGetDidAcceptSocialTerms,
} from '../socialTerms';

/** A browser's way to begin without a touch. */
const wheel = (onWheel: () => void): object => (Platform.OS === 'web' ? { onWheel } : {});

/** Stands last in a screen, over all of it: the first touch asks for the community's terms, until the customer agrees. */
export function SocialTermsGuard({ sourceUI }: { sourceUI: string }) {
  const [isAccepted, setIsAccepted] = useState(checkAreSocialTermsAcceptedInLocalStorage);
  useEffect(() => {
    const note = (didAccept: boolean | undefined) => didAccept && setIsAccepted(true);
    void fetchDidAcceptSocialTerms().then(note);
    // Also what they agree to on another screen, or in the column beside this one.
    return useGetDidAcceptSocialTerms.onDataUpdated((data) => note(data?.disclaimerAccepted));
  }, []);
  const ask = useOneAtATime(async () => {
    if (await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI })) setIsAccepted(true);
  });
  if (isAccepted) return null;
  return (
    <CoreView
      style={fillParent}
      onStartShouldSetResponderCapture={() => true}
      onResponderGrant={() => void ask()}
      {...wheel(ask)}
      testID="social-terms-guard"
    />
  );
}
