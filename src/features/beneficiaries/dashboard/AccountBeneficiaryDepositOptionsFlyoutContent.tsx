/*
 * Offers the ways to bring money into the account: a deposit, and a portfolio transfer where the
 * rules allow one. Both rows close the flyout, but at different moments: the deposit row waits for
 * its flow to report back, the transfer row closes first and then opens its screen. While a
 * deposit is starting, the transfer row is disabled, so the two can't be begun together.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { incomingPortfolioTransferIntroScreen } from '@/features/portfolio-transfers/incomingTransferScreens';
import { useAreIncomingPortfolioTransfersAllowed } from '@/features/portfolio-transfers/transferRules';

export function AccountBeneficiaryDepositOptionsFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const deposit = useStartDepositFlow();
  // Also decides on the separator of the deposit row, which has nothing below it when transfers
  // aren't allowed.
  const canTransfer = useAreIncomingPortfolioTransfersAllowed();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())} testID="beneficiaries-deposit-options-flyout-content">
      <ListItem.RightArrow
        title={translate('beneficiaries.deposit-option.deposit-funds')}
        leftIcon="plus-size-small-outline-yes-platform-mobile"
        leftIconSize={26}
        loading={deposit.isLoading}
        onPress={async () => {
          // Closes only on a truthy result; otherwise the flyout stays, and the customer can
          // choose again.
          if (await deposit.start({ sourceUI: 'manage-funds' })) close();
        }}
        bottomSeparator={canTransfer}
      />
      {canTransfer && (
        <ListItem.RightArrow
          title={translate('beneficiaries.deposit-option.transfer-portfolio')}
          leftIcon="portfoliotransfer-fill-no"
          leftIconSize={26}
          disabled={deposit.isLoading}
          onPress={() => {
            // Closes before the screen opens, so that the flyout doesn't remain over it.
            close();
            return incomingPortfolioTransferIntroScreen.open({ sourceUI: 'beneficiaries-dashboard' });
          }}
        />
      )}
    </CoreView>
  );
}
