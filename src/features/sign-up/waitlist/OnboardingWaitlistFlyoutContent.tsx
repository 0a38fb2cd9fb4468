import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { WaitListColorBlueImage } from '@/core/ui/images/communityImages';
import { useBusy } from '@/core/util/hooks';
import { Customer } from '@/store/customer/customerActions';
import { accountProgress, useGetAccountProgress } from '@/store/onboarding/accountProgress';
import { useJoinOnboardingWaitlist } from '../onboardingWaitlist';

export function OnboardingWaitlistFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const [isJoining, join] = useBusy(async () => {
    const result = await useJoinOnboardingWaitlist.execute({});
    if (!result.ok) return result.error.handle();
    await accountProgress.get({ forceFetch: true });
    // An answer that is missing or late must not ask them to join again.
    useGetAccountProgress.updateData({}, ({ waitlistStatus }) => {
      if (waitlistStatus?.status === 'REQUIRED') waitlistStatus.status = 'WAITLISTED';
    });
    close();
    Customer.actions.handleCurrentAccountProgressStep({ withGlobalLoader: true });
  });
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={WaitListColorBlueImage}
      title={translate('onboarding-waitlist.title')}
      subtitle={translate('onboarding-waitlist.description')}
      primaryButton={{ text: translate('onboarding-waitlist.join'), loading: isJoining, onPress: () => void join() }}
    />
  );
}
