import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { useAccountTradingType } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useWaitlistStatus } from '@/store/onboarding/useAccountProgress';

/** Waits with the customer, and goes on by itself once they are let through. */
export function OnboardingWaitlistSuccessFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const tradingType = useAccountTradingType() ?? 'UNKNOWN';
  const status = useWaitlistStatus();
  const isLetThrough = status === 'INVITED' || status === 'NOT_REQUIRED';
  useEffect(() => AmplitudeLogger.logEvent('onboarding-waitlist-success-screen-open', {}), []);
  useEffect(() => {
    if (!isLetThrough) return;
    close();
    Customer.actions.handleCurrentAccountProgressStep({ withGlobalLoader: true });
    // oxlint-disable-next-line react/exhaustive-deps -- once for each change
  }, [isLetThrough]);
  return (
    <CoreView alignItems="center" paddingTop={30} paddingHorizontal={20}>
      <PositiveImage forceDimensions={{ width: 120, height: 120 }} />
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center" marginTop={20}>
        {translate('onboarding-waitlist.success.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" marginTop={10}>
        {translate('onboarding-waitlist.success.description', { tradingType: translate(`Account.${tradingType}`) })}
      </CoreText.ContentLight>
      <FlyoutActions primaryButton={{ text: translate('social.label.ok'), onPress: () => close() }} />
    </CoreView>
  );
}
