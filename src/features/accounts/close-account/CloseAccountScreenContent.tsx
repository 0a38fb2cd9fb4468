import { sortByTradingTypeSignificance } from '@/core/analytics/tradingTypes';
import { useReduxState } from '@/core/centralStore/centralStore';
import { closeAccountLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useAskFormConfirmation } from '@/core/ui/components/openActionSheet';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { PageTitle } from '@/core/ui/pages/pageTitle';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { manageFundsScreen } from '@/features/deposits/manageFundsScreens';
import { documentCentralScreen } from '@/features/history/documentCentralScreen';
import { Customer } from '@/store/customer/customerActions';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { getCloseAccountCTAText } from '../closeAccountScreen';
import { AccountRow } from './AccountRow';

/** What goes, what to do before, and the way to do it. */
export function CloseAccountScreenContent() {
  const translate = useTranslate();
  const { data } = useRetrieveCustomerAccounts();
  const openFunds = manageFundsScreen.useOpen();
  const openDocuments = documentCentralScreen.useOpen();
  const isClosing = useReduxState(selectIsLoading(closeAccountLoader));
  const { askForConfirmation, isPendingConfirmation } = useAskFormConfirmation();
  const { LIVE = [], DEMO = [] } = data ?? {};
  const accounts = sortByTradingTypeSignificance(LIVE.length > 0 ? LIVE : DEMO);
  const action = getCloseAccountCTAText(translate);
  const confirm = () =>
    askForConfirmation({
      title: translate('close-account.confirm'),
      confirmButtonText: action,
      onConfirm: () => Customer.actions.closeAccount(),
    });
  return (
    <CoreScrollView
      bottomActionsProps={{
        primaryButton: { text: action, onPress: confirm, loading: isClosing, disabled: isPendingConfirmation, testID: 'close-accounts' },
      }}
    >
      <CoreView paddingHorizontal={DefaultScrollViewPadding} marginBottom={10}>
        <PageTitle
          description={translate(LIVE.length > 0 && DEMO.length > 0 ? 'close-account.description.practice' : 'close-account.description')}
        >
          {translate('close-account.title') ?? ''}
        </PageTitle>
      </CoreView>
      {accounts.map(({ id, tradingType }, index) => (
        <AccountRow key={id} tradingType={tradingType} isLast={index === accounts.length - 1} />
      ))}
      {LIVE.length > 0 && (
        <>
          <CoreView height={5} backgroundColor="altBackground" />
          <GroupHeader title={translate('close-account.before')} />
          <ListItem.RightArrow
            title={translate('close-account.before.money')}
            description={translate('close-account.before.money.description')}
            onPress={openFunds}
            bottomSeparator
          />
          <ListItem.RightArrow
            title={translate('close-account.before.documents')}
            description={translate('close-account.before.documents.description')}
            onPress={openDocuments}
          />
        </>
      )}
    </CoreScrollView>
  );
}
