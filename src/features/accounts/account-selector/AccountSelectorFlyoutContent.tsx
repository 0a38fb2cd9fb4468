import { useMemo } from 'react';
import { sortByTradingTypeSignificance } from '@/core/analytics/tradingTypes';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import { Missing } from '@/core/ui/components/Missing';
import { TradingTypeLogo } from '@/core/ui/components/TradingTypeLogo';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { repeat } from '@/core/ui/repeat';
import { Skeleton } from '@/core/ui/Skeleton';
import { useEventCallback } from '@/core/util/hooks';
import { useCustomerAccount } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { getOtherTradingTypes } from '../accountsForSwitching';
import { ActivateAccountLocalizationKeyByTradingType } from '../activateAccountTexts';
import { tradingTypeIntroFlyout } from '../tradingTypeIntroFlyout';
import { useSwitchSubSystem } from '../useSwitchSubSystem';
import { useAccountTotalValue } from './useAccountTotalValue';

const ITEM_HEIGHT = 70;

/** Those that are ready come first. */
const sortAccounts = (accounts: readonly Account[]): Account[] =>
  [true, false].flatMap((isReady) => sortByTradingTypeSignificance(accounts.filter(({ readyToTrade }) => readyToTrade === isReady)));

type Props = FlyoutContentProps<{ sourceUI: string; targetSubSystem?: SubSystem }>;

/** The customer's accounts, of which one is on display. */
export function AccountSelectorFlyoutContent({ sourceUI, targetSubSystem, close }: Props) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const current = useCustomerAccount();
  const subSystem = targetSubSystem ?? current?.type ?? 'LIVE';
  const owned = useRetrieveCustomerAccounts();
  const offered = useGetEligibleTradingTypesEndpoint({});
  const accounts = useMemo(() => owned.data && sortAccounts(owned.data[subSystem]), [owned.data, subSystem]);
  const others = useMemo(
    () => (accounts && offered.data ? getOtherTradingTypes(accounts, offered.data[subSystem]) : []),
    [subSystem, accounts, offered.data],
  );
  const isEmpty = !accounts || (accounts.length === 0 && !offered.data);
  const switchSubSystem = useSwitchSubSystem(sourceUI);

  const choose = useEventCallback(({ id: accountId, type }: Account) => {
    close();
    const reason =
      targetSubSystem === undefined ? 'account-status' : targetSubSystem === 'DEMO' ? 'switch-to-practice' : 'switch-to-real-money';
    Customer.actions.switchAccount({ type: 'by-account-id', accountId, subSystem: type, sourceUI: reason });
  });

  const introduce = useEventCallback((tradingType: TradingType) => {
    close();
    void tradingTypeIntroFlyout.open({ tradingType, subSystem, sourceUI });
  });

  return (
    <CoreView padding={20} gap={10} paddingBottom={getFooterBottomOffset(insets)}>
      {accounts?.map((account) => (
        <AccountItem key={account.id} {...account} isSelected={account.id === current?.id} onPress={() => choose(account)} />
      ))}
      {others.length > 0 && accounts && accounts.length > 0 && (
        <GroupHeader size="small" compact disableLeftTitleSpacing title={translate('Account.openAnother')} marginTop={10} />
      )}
      {others.map((tradingType) => (
        <AccountItem key={tradingType} tradingType={tradingType} isOffered onPress={() => introduce(tradingType)} />
      ))}
      {(isEmpty || (offered.error && !offered.data)) && (
        <Missing of={[owned, offered]} Placeholder={Skeletons} flex="unset" paddingVertical={20} />
      )}
      {targetSubSystem === undefined && switchSubSystem && (
        <CoreButton.Secondary
          marginTop={6}
          text={translate(subSystem === 'DEMO' ? 'SingleLogin.switchToRealAccount' : 'UIControls.practiceWithVirtualMoney')}
          onPress={() => {
            close();
            switchSubSystem();
          }}
          testID="switch-sub-system"
        />
      )}
    </CoreView>
  );
}

type ItemProps = { tradingType: TradingType; readyToTrade?: boolean; isSelected?: boolean; isOffered?: boolean; onPress: () => void };

function AccountItem({ tradingType, readyToTrade = false, isSelected = false, isOffered = false, onPress }: ItemProps) {
  const translate = useTranslate();
  return (
    <CoreRow
      height={useHeightWithText(ITEM_HEIGHT)}
      paddingLeft={18}
      paddingRight={20}
      justifyContent="space-between"
      borderWidth={1}
      borderRadius={20}
      borderColor={isSelected ? 'brand' : 'stroke'}
      backgroundColor={isSelected ? 'highlightBrand' : 'mainBackground'}
      hoverPressBaseColor="hover"
      disabled={isSelected}
      onPress={onPress}
      aria-current={isSelected}
      testID={`${isOffered ? 'other' : 'own'}-account-item-${tradingType}${isSelected ? '-selected' : ''}`}
    >
      <TradingTypeLogo tradingType={tradingType} type="horizontal-small" />
      {isSelected && readyToTrade && <CurrentAccountValue />}
      {!isSelected && !readyToTrade && (
        <CoreText.DescriptionStrong color="brand" lineHeight="compact" flex={1} textAlign="right" marginLeft={8}>
          {translate(ActivateAccountLocalizationKeyByTradingType[tradingType])}
        </CoreText.DescriptionStrong>
      )}
    </CoreRow>
  );
}

function CurrentAccountValue() {
  const total = useAccountTotalValue();
  return total ? (
    <CoreText.ContentTitle
      flex={1}
      marginLeft={8}
      textAlign="right"
      numberOfLines={1}
      adjustsFontSizeToFit
      monospacedDigits
      lineHeight="compact"
      color={total.value < 0 ? 'negative' : 'text1'}
      testID="current-account-value"
    >
      {total.formattedValue}
    </CoreText.ContentTitle>
  ) : null;
}

const Skeletons = () => (
  <Skeleton.Container gap={10}>{repeat(3, <Skeleton.Bone height={ITEM_HEIGHT} borderRadius={20} />)}</Skeleton.Container>
);
