import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { useBusy } from '@/core/util/hooks';
import { getIsPortfolioTransferSettled } from '../details/openTransfer';
import { useCancelPortfolioTransfer, useGetPortfolioTransferDetails, useGetPortfolioTransfers } from '../transferEndpoints';
import type { PortfolioTransferStatus } from '../transferRecords';

/** The answer may have got lost, or it was over before. */
async function readStatus(transferId: number): Promise<PortfolioTransferStatus | undefined> {
  const transfers = await useGetPortfolioTransfers.execute({}, { staleAfterMs: 0 });
  return transfers.ok ? transfers.data.find(({ id }) => id === transferId)?.status : undefined;
}

/** Asks first. */
export function useCancelPortfolioTransferConfirmation(transferId: number, onSuccess?: () => void) {
  const translate = useTranslate();
  const [isCancelInProgress, cancel] = useBusy(async () => {
    const path = { id: transferId };
    const result = await useCancelPortfolioTransfer.execute({ path });
    const status = result.ok ? 'CANCELLED' : await readStatus(transferId);
    useGetPortfolioTransferDetails.invalidate({ path });
    if (!result.ok && status !== 'CANCELLED') {
      const isOver = status && getIsPortfolioTransferSettled({ status });
      return isOver ? showAlert({ title: translate('portfolio-transfer.error.ended.title') }) : result.error.handle();
    }
    onSuccess?.();
    showToast(translate('portfolio-transfer.cancel-transfer.done') ?? '');
  });
  return {
    isCancelInProgress,
    execute: () =>
      openActionSheet({
        options: {
          title: translate('portfolio-transfer.cancel-transfer.confirmation'),
          options: [translate('UIControls.Yes'), translate('UIControls.No')],
          destructiveButtonIndex: 0,
          cancelButtonIndex: 1,
        },
        callback: (index) => {
          if (index === 0) void cancel();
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
