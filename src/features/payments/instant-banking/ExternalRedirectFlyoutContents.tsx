import { type ReactNode, useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutName } from '@/core/layout/flyouts/useFlyoutName';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { Time } from '@/core/util/time';
import { PaymentMethodAvatar } from '../PaymentMethodAvatar';
import type { ExternalRedirectProps } from './externalRedirectFlyouts';
import { returnFromTrueLayerAuth } from './trueLayerReturn';

type Props = FlyoutContentProps<ExternalRedirectProps>;

/** Who is led back hardly sees this again. */
const LED_BACK_WITHIN = 2 * Time.SECOND;

/** Not every bank leads its customers back: some find the way by themselves. */
function useHasComeBackAlone(isAway: boolean): boolean {
  const [hasComeBack, setHasComeBack] = useState(false);
  useEffect(() => {
    if (!isAway) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = registerAppStatusChangeListener((status) => {
      clearTimeout(timer);
      if (status === 'active') timer = setTimeout(() => setHasComeBack(true), LED_BACK_WITHIN);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [isAway]);
  return hasComeBack;
}

function useRedirect({ onDidFollowRedirect, close }: Props, finish: () => void = close) {
  const [isLoading, setIsLoading] = useState(false);
  const hasComeBackAlone = useHasComeBackAlone(isLoading);
  return { isLoading, onPress: () => onDidFollowRedirect(setIsLoading, close), onDone: hasComeBackAlone ? () => finish() : undefined };
}

export function ExternalRedirectFlyoutContent(props: Props) {
  const { serviceName: name, serviceLogoUrl } = props;
  const translate = useTranslate();
  const redirect = useRedirect(props);
  const getMessage = () => {
    if (!name) return translate('label.external-redirect.message');
    return redirect.isLoading
      ? translate('label.external-redirect.service.redirected', { name })
      : translate('label.external-redirect.service.message', { name });
  };
  const message = getMessage();
  useFlyoutName(message);
  return (
    <Frame buttonText={translate('UIControls.next')} {...redirect}>
      {serviceLogoUrl && <PaymentMethodAvatar paymentMethodType="INSTANT_BANKING" logoUrl={serviceLogoUrl} size={60} />}
      <CoreText.ContentLight textAlign="center" aria-live="polite">
        {message}
      </CoreText.ContentLight>
    </Frame>
  );
}

export function TrueLayerAuthExternalRedirectFlyoutContent(props: Props) {
  const translate = useTranslate();
  const redirect = useRedirect(props, returnFromTrueLayerAuth);
  const title = translate('label.external-redirect.service.message', { name: 'TrueLayer' });
  useFlyoutName(title);
  return (
    <Frame buttonText={translate('InstantBanking.connect.title')} {...redirect}>
      <CoreText.Subheading textAlign="center">{title}</CoreText.Subheading>
      <CoreText.ContentLight textAlign="center">{translate('payments.deposit.instant-banking.connect.description')}</CoreText.ContentLight>
    </Frame>
  );
}

type FrameProps = { buttonText: string; isLoading: boolean; onPress: () => void; onDone?: () => void; children: ReactNode };

function Frame({ buttonText, isLoading, onPress, onDone, children }: FrameProps) {
  const translate = useTranslate();
  return (
    <CoreView padding={20} gap={20} alignItems="center">
      {children}
      <FlyoutActions
        primaryButton={{ text: buttonText, loading: isLoading, faded: isLoading, onPress, testID: 'external-redirect' }}
        secondaryButton={onDone && { text: translate('UIControls.done'), onPress: onDone, testID: 'external-redirect-done' }}
      />
    </CoreView>
  );
}
