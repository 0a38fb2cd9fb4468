/*
 * Shows the last crypto fund warning and answers true once the customer's consent has been stored.
 * The press runs through `accept`, which saves first and closes afterwards, so whoever asked
 * doesn't go on with an order before the consent is in.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { useRoomForPicture } from '@/core/ui/components/useRoomForPicture';
import { CoreView } from '@/core/ui/CoreView';
import { NewWarningBlueMsImage } from '@/core/ui/images/outcomeImages';
import { useSetCryptoFundRiskConsent } from '../riskConfirmations';

/**
 * Defined outside the component so that its identity stays the same between renders; a new
 * function each time would make React mount the picture again.
 */
const Picture = () => <NewWarningBlueMsImage forceDimensions={{ width: 180, height: 180 }} />;

export function InstrumentCryptoFundFinalRiskConfirmationFlyoutContent({
  customerName,
  close,
}: FlyoutContentProps<{ customerName: string }, boolean>) {
  const translate = useTranslate();
  const { execute, isLoading } = useSetCryptoFundRiskConsent();
  const { hasRoom, onContentLayout, onFooterLayout } = useRoomForPicture();
  // A failed save hands its error on and returns without closing, so the flyout stays and the
  // customer can press again.
  const accept = async () => {
    if (refuseUnreadPress()) return;
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    close(true);
  };
  return (
    <CoreView onLayout={onContentLayout}>
      <PresentationView
        ImageComponent={hasRoom ? Picture : undefined}
        title={translate('crypto-etn.final-risk.title')}
        subtitle={
          customerName
            ? translate('crypto-etn.final-risk.subtitle', { name: customerName })
            : translate('crypto-etn.final-risk.subtitle.nameless')
        }
      />
      <FlyoutActions
        onLayout={onFooterLayout}
        primaryButton={{ text: translate('crypto-etn.final-risk.acknowledge'), loading: isLoading, onPress: () => void accept() }}
      />
    </CoreView>
  );
}
