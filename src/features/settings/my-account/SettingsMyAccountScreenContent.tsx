import { useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useIsMounted, useOnce } from '@/core/util/hooks';
import { writeOutCode } from '@/core/util/text';
import { AccountInformationItem } from '@/features/customer-details/AccountInformationItem';
import { useGetRequiredFinancialDetailsRefresh } from '@/features/customer-details/financialDetails';
import { FinancialDetailsItemContent } from '@/features/customer-details/FinancialDetailsItemContent';
import { useGetSettingsAccountDetailsEndpoint, useGetSettingsPersonalDetailsEndpoint } from '@/features/customer-details/settingsDetails';
import { useFinancialDetailsRows } from '@/features/customer-details/useFinancialDetailsRows';
import { AccountInformationList } from './AccountInformationList';
import { useMyAccountAccess } from './myAccountAccess';
import { myAccountCompleteMissingInfoScreen } from './myAccountScreens';
import { SettingsPersonalDetailsTabScreenContent } from './SettingsPersonalDetailsTabScreenContent';
import { startFinancialDetailsUpdate } from './updateFinancialAnswer';

const tabs = {
  personal: SettingsPersonalDetailsTabScreenContent,
  account: AccountDetailsTab,
  financial: FinancialDetailsTab,
};
type Tab = keyof typeof tabs;

/** Leads whoever has to go through their answers again to them. */
function useCheckForRequiredFinancialDetailsRefresh(onConfirm: () => void): void {
  const isMounted = useIsMounted();
  useEffect(() => {
    const check = async () => {
      const result = await useGetRequiredFinancialDetailsRefresh.execute({});
      if (result.ok && result.data.refreshRequired && isMounted()) await myAccountCompleteMissingInfoScreen.open({ onConfirm });
    };
    void check();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when the screen opens
  }, []);
}

/** The service may want the second factor again, however long the screen has been open. */
function useLoseAccess(): void {
  const errors = [
    useGetSettingsPersonalDetailsEndpoint({}).error,
    useGetSettingsAccountDetailsEndpoint({}).error,
    useFinancialDetailsRows().error,
  ];
  // The customer has shown it since: the reads are repeated.
  const refusedBefore = useOnce(errors);
  const isRefused = errors.some((error) => error?.type === 'TwoFactorAuthenticationRequired' && !refusedBefore.includes(error));
  useEffect(() => {
    if (isRefused) useMyAccountAccess.setState({ isGranted: false });
  }, [isRefused]);
}

export function SettingsMyAccountScreenContent() {
  const translate = useTranslate();
  const [tab, setTab] = useState<Tab>('personal');
  useCheckForRequiredFinancialDetailsRefresh(() => setTab('financial'));
  useLoseAccess();
  const Content = tabs[tab];
  return (
    <CoreView flex={1}>
      <CoreView marginHorizontal={DefaultScrollViewPadding} marginBottom={10}>
        <TavoSegmentedControl
          segments={(['personal', 'account', 'financial'] as const).map((id) => ({ id, value: translate(`my-account.tab.${id}`) }))}
          selectedSegmentId={tab}
          onValueChanged={setTab}
        />
      </CoreView>
      <Content />
    </CoreView>
  );
}

function AccountDetailsTab() {
  const translate = useTranslate();
  const details = useGetSettingsAccountDetailsEndpoint({});
  return (
    <AccountInformationList query={details}>
      {details.data?.properties.map(({ key, value, status }, index, all) => (
        <AccountInformationItem
          key={key}
          testID={key}
          keyText={translate(`account-details.item.${key}`) ?? writeOutCode(key)}
          valueText={value || translate('UIControls.notAvailable')}
          status={status}
          copyOnLongPress={value !== ''}
          bottomSeparator={index < all.length - 1}
        />
      ))}
    </AccountInformationList>
  );
}

function FinancialDetailsTab() {
  const translate = useTranslate();
  const { rows: all, ...query } = useFinancialDetailsRows();
  // What is missing would lie out of sight.
  const rows = [...all.filter(({ status }) => status === 'warning'), ...all.filter(({ status }) => status !== 'warning')];
  return (
    <AccountInformationList query={query}>
      {rows.map((item, index) => (
        <FinancialDetailsItemContent
          key={item.key}
          item={item}
          onPress={() => startFinancialDetailsUpdate(item.key, item.answerId)}
          bottomSeparator={index < rows.length - 1}
        />
      ))}
      <CoreText.FinePrint color="text2" margin={DefaultScrollViewPadding}>
        {translate('my-account.financial.why')}
      </CoreText.FinePrint>
    </AccountInformationList>
  );
}
