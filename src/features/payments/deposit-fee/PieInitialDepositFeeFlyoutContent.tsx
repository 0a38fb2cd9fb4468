import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { DepositFee } from '@/core/schemas/depositMethods';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DepositFundsFees } from '../DepositFundsFees';

type Props = FlyoutContentProps<{ amount: number; currency: string; depositFee: DepositFee; onClose: (isConfirmed: boolean) => void }>;

export function PieInitialDepositFeeFlyoutContent({ amount, currency, depositFee, onClose, close }: Props) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const confirm = () => {
    onClose(true);
    close();
  };
  return (
    <CoreView paddingHorizontal={20} gap={20} testID="pie-initial-deposit-with-fees">
      <CoreText.Heading color="brand" textAlign="center" monospacedDigits testID="pie-initial-deposit-with-fees-amount">
        {format(amount)}
      </CoreText.Heading>
      <DepositFundsFees {...{ amount, currency, depositFee }} isAmountValid />
      <FlyoutActions
        primaryButton={{
          text: translate('UIControls.fundPortfolio'),
          onPress: confirm,
          testID: 'pie-initial-deposit-with-fees-confirm-button',
        }}
      />
    </CoreView>
  );
}
