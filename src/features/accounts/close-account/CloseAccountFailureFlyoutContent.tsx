import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { openPortfolioTab } from '@/core/layout/openPortfolioTab';
import type { Account } from '@/core/schemas/accounts';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { switchAccount } from '@/store/session/switchAccount';
import type { CloseAccountFailureParams } from '../closeAccountScreen';
import { AccountRow } from './AccountRow';

/** Something is left in an account: each leads to where it can be sold or paid out. */
export function CloseAccountFailureFlyoutContent({ accounts, close }: FlyoutContentProps<CloseAccountFailureParams>) {
  const translate = useTranslate();
  // Practice money stands in nobody's way.
  const owned = accounts.filter(({ type }) => type === 'LIVE');
  const lookInto = async ({ id: accountId, type: subSystem }: Account) => {
    close();
    if (await switchAccount({ type: 'by-account-id', accountId, subSystem, sourceUI: 'more' })) openPortfolioTab();
  };
  return (
    <CoreView>
      <PresentationView
        ImageComponent={WarningColorBlueImage}
        title={translate('close-account.fail.title')}
        subtitle={translate('close-account.fail.description')}
      />
      {owned.map((account, index) => (
        <AccountRow
          key={account.id}
          tradingType={account.tradingType}
          isLast={index === owned.length - 1}
          onPress={() => lookInto(account)}
          testID={`look-into-${account.tradingType}`}
        />
      ))}
      <FlyoutActions primaryButton={{ text: translate('UIControls.OK'), onPress: () => close() }} />
    </CoreView>
  );
}
