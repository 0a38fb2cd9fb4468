import { useEffect, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { DocumentImage } from '@/core/ui/images/identityImages';
import { useEventCallback, useOneAtATime } from '@/core/util/hooks';
import { type CfdSelfInitiatedParams, acceptCfdSelfInitiated, useAcceptCfdSelfInitiated } from '../cfdWarnings';

export function CfdSelfInitiatedFlyoutContent({
  residencyCode,
  accountId,
  sourceUI,
  onClose,
  close,
}: FlyoutContentProps<CfdSelfInitiatedParams>) {
  const translate = useTranslate();
  const isLoading = useAcceptCfdSelfInitiated.useIsLoading();
  const isAccepted = useRef(false);
  const answer = useEventCallback(() => onClose(isAccepted.current));
  useEffect(() => answer, [answer]);
  const confirm = useOneAtATime(async () => {
    if (refuseUnreadPress()) return;
    isAccepted.current = await acceptCfdSelfInitiated({ residencyCode, accountId, sourceUI, shouldHandleError: true });
    if (isAccepted.current) close();
  });
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={DocumentImage}
      title={translate('cfd-self-initiated.title')}
      subtitle={translate('cfd-self-initiated.description')}
      primaryButton={{ text: translate('UIControls.iConfirm'), loading: isLoading, onPress: () => void confirm() }}
    />
  );
}
