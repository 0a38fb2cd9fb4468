import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';

export function IncomingPortfolioTransferRequestRequiredFlyoutContent({ onConfirm, close }: FlyoutContentProps<{ onConfirm: () => void }>) {
  const translate = useTranslate();
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={WarningColorBlueImage}
      title={translate('portfolio-transfer.incoming.request-required.title')}
      subtitle={translate('portfolio-transfer.incoming.request-required.description')}
      primaryButton={{
        text: translate('portfolio-transfer.incoming.request-required.confirm'),
        onPress() {
          onConfirm();
          close();
        },
      }}
      secondaryButton={{ text: translate('UIControls.cancel'), onPress: () => close() }}
    />
  );
}
