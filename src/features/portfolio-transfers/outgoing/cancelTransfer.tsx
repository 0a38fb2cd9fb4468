import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { useCancelPortfolioTransfer, useGetPortfolioTransferDetails, useGetPortfolioTransfers } from '../transferEndpoints';

/** Asks first. */
export function useCancelPortfolioTransferConfirmation(transferId: number, onSuccess?: () => void) {
  const translate = useTranslate();
  const { execute, isLoading } = useCancelPortfolioTransfer();
  const cancel = async () => {
    const result = await execute({ path: { id: transferId } });
    if (result.ok) {
      useGetPortfolioTransferDetails.invalidate({ path: { id: transferId } });
      onSuccess?.();
    } else {
      // Perhaps it was cancelled all the same.
      useGetPortfolioTransfers.invalidate({});
      useGetPortfolioTransferDetails.invalidate({ path: { id: transferId } });
      result.error.handle();
    }
  };
  return {
    isCancelInProgress: isLoading,
    execute: () =>
      openActionSheet({
        options: {
          title: translate('portfolio-transfer.cancel-transfer.confirmation'),
          options: [translate('UIControls.Yes'), translate('UIControls.No')],
          destructiveButtonIndex: 0,
          cancelButtonIndex: 1,
        },
        callback: (index) => {
          if (index === 0 && !isLoading) void cancel();
        },
      }),
  };
}

type Props = CoreButtonProps & { transferId: number; onSuccess?: () => void; ButtonComponent?: ComponentType<CoreButtonProps> };

export function CancelPortfolioTransferButton({ transferId, onSuccess, ButtonComponent: Button = CoreButton.Secondary, ...props }: Props) {
  const translate = useTranslate();
  const { execute, isCancelInProgress } = useCancelPortfolioTransferConfirmation(transferId, onSuccess);
  return (
    <Button
      {...props}
      text={translate('label.cancel-transfer')}
      onPress={execute}
      loading={isCancelInProgress}
      testID="cancel-portfolio-transfer-button"
    />
  );
}
