import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { WaitListColorBlueImage } from '@/core/ui/images/communityImages';
import { useOneAtATime } from '@/core/util/hooks';
import { Customer } from '@/store/customer/customerActions';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { useJoinOnboardingWaitlist } from '../onboardingWaitlist';

export function OnboardingWaitlistFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const { execute, isLoading } = useJoinOnboardingWaitlist();
  const join = useOneAtATime(async () => {
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    await accountProgress.get({ forceFetch: true });
    close();
    Customer.actions.handleCurrentAccountProgressStep({ withGlobalLoader: true });
  });
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={WaitListColorBlueImage}
      title={translate('onboarding-waitlist.title')}
      subtitle={translate('onboarding-waitlist.description')}
      primaryButton={{ text: translate('onboarding-waitlist.join'), loading: isLoading, onPress: () => void join() }}
    />
  );
}
