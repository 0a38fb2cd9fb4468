import { type ReactNode, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutFooterPortal } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentMethodAvatar } from '../PaymentMethodAvatar';
import type { ExternalRedirectProps } from './externalRedirectFlyouts';

type Props = FlyoutContentProps<ExternalRedirectProps>;

export function ExternalRedirectFlyoutContent({ serviceName: name, serviceLogoUrl, onDidFollowRedirect, close }: Props) {
  const translate = useTranslate();
  const [isLoading, setIsLoading] = useState(false);
  const getMessage = () => {
    if (!name) return translate('label.external-redirect.message');
    return isLoading
      ? translate('label.external-redirect.service.redirected', { name })
      : translate('label.external-redirect.service.message', { name });
  };
  return (
    <Frame buttonText={translate('UIControls.next')} isLoading={isLoading} onPress={() => onDidFollowRedirect(setIsLoading, close)}>
      {serviceLogoUrl && <PaymentMethodAvatar paymentMethodType="INSTANT_BANKING" logoUrl={serviceLogoUrl} size={60} />}
      <CoreText.ContentLight textAlign="center" aria-live="polite">
        {getMessage()}
      </CoreText.ContentLight>
    </Frame>
  );
}

export function TrueLayerAuthExternalRedirectFlyoutContent({ onDidFollowRedirect, close }: Props) {
  const translate = useTranslate();
  const [isLoading, setIsLoading] = useState(false);
  return (
    <Frame
      buttonText={translate('InstantBanking.connect.title')}
      isLoading={isLoading}
      onPress={() => onDidFollowRedirect(setIsLoading, close)}
    >
      <CoreText.Subheading textAlign="center">
        {translate('label.external-redirect.service.message', { name: 'TrueLayer' })}
      </CoreText.Subheading>
      <CoreText.ContentLight textAlign="center">{translate('payments.deposit.instant-banking.connect.description')}</CoreText.ContentLight>
    </Frame>
  );
}

type FrameProps = { buttonText: string; isLoading: boolean; onPress: () => void; children: ReactNode };

const Frame = ({ buttonText, isLoading, onPress, children }: FrameProps) => (
  <CoreView padding={20} gap={20} alignItems="center">
    {children}
    <FlyoutFooterPortal>
      <BottomActions primaryButton={{ text: buttonText, loading: isLoading, faded: isLoading, onPress, testID: 'external-redirect' }} />
    </FlyoutFooterPortal>
  </CoreView>
);
