import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { BankTransfer } from '@/features/payments/BankTransfer';

export function BankDetailsFlyoutContent({
  currencyCode,
  minAmount,
  close,
}: FlyoutContentProps<{ currencyCode: string; minAmount: number }>) {
  const translate = useTranslate();
  return (
    <CoreView paddingBottom={20}>
      <BankTransfer currency={currencyCode} transferAmount={minAmount} />
      <FlyoutActions primaryButton={{ text: translate('UIControls.OK'), onPress: () => close() }} />
    </CoreView>
  );
}
