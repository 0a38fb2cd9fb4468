/*
 * Shows the SIPP deposit warning, with a confirm button placed in the flyout's footer through a
 * portal. Confirming yields true as the flyout's result and also runs the optional callback.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutFooterPortal } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreText } from '@/core/ui/CoreText';

export function SippDepositWarningFlyoutContent({ onConfirm, close }: FlyoutContentProps<{ onConfirm?: () => void }, boolean>) {
  const t = useTranslate();
  // The flyout is closed first, so onConfirm starts once close(true) has returned.
  const confirm = () => {
    close(true);
    onConfirm?.();
  };
  return (
    <>
      <CoreText.ContentLight marginHorizontal={20} marginVertical={10}>
        {t('deposit.sipp-warning')}
      </CoreText.ContentLight>
      <FlyoutFooterPortal>
        <BottomActions primaryButton={{ text: t('UIControls.iConfirm'), onPress: confirm, testID: 'sipp-warning-confirm' }} />
      </FlyoutFooterPortal>
    </>
  );
}
