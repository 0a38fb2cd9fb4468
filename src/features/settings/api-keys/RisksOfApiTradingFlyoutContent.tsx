import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { NewWarningBlueSmallImage } from '@/core/ui/images/outcomeImages';
import { useAcceptRisksOfApiTradingConsent } from '../publicApiEndpoints';

export function RisksOfApiTradingFlyoutContent({ close }: FlyoutContentProps<{}, true>) {
  const translate = useTranslate();
  const { execute, isLoading } = useAcceptRisksOfApiTradingConsent();
  const agree = async () => {
    if (refuseUnreadPress()) return;
    const result = await execute({ body: { accepted: true } });
    if (result.ok) close(true);
    else result.error.handle();
  };
  return (
    <>
      <PresentationView
        ImageComponent={NewWarningBlueSmallImage}
        title={translate('public-api.risks.title')}
        subtitle={translate('public-api.risks.description')}
      />
      <FlyoutActions
        primaryButton={{ text: translate('UIControls.iAgree'), loading: isLoading, onPress: agree, testID: 'agree-button' }}
        secondaryButton={{ text: translate('UIControls.cancel'), disabled: isLoading, onPress: () => close() }}
      />
    </>
  );
}
