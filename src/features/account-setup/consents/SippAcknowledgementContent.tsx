/*
 * Shows the title and message of the pension acknowledgement above a single confirm button, and
 * hands the answer to whoever opened the flyout through close.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/**
 * Confirming is the one way here to answer true. When refuseUnreadPress returns something truthy,
 * close isn't called and the flyout stays open.
 */
export function SippAcknowledgementConsentScreenContent({ close }: FlyoutContentProps<{}, boolean>) {
  const translate = useTranslate();
  return (
    <CoreView padding={20} gap={20}>
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
        {translate('account-setup.terms-and-policies.sipp.acknowledgement.title')}
      </CoreText.Heading>
      <CoreText.ContentLight>{translate('account-setup.terms-and-policies.sipp.acknowledgement.message')}</CoreText.ContentLight>
      <FlyoutActions primaryButton={{ text: translate('UIControls.iConfirm'), onPress: () => refuseUnreadPress() || close(true) }} />
    </CoreView>
  );
}
