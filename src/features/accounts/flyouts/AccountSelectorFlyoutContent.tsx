import { memo, useMemo } from 'react';
import { sortByTradingTypeSignificance } from '@/core/analytics/tradingTypes';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { Account } from '@/core/schemas/accounts';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { useCustomerAccount } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { ActivateAccountLocalizationKeyByTradingType } from '../activateAccountTexts';
import { TradingTypeLogo } from '../TradingTypeLogo';
import { useAccountTotalValue } from '../useAccountTotalValue';
import { useSwitchSubSystem } from '../useSwitchSubSystem';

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
  const { data, isLoading, refresh } = useRetrieveCustomerAccounts();
  const accounts = useMemo(() => data && sortAccounts(data[subSystem]), [data, subSystem]);
  const switchSubSystem = useSwitchSubSystem(sourceUI);

  const choose = useEventCallback(({ id: accountId, type }: Account) => {
    close();
    const reason =
      targetSubSystem === undefined ? 'account-status' : targetSubSystem === 'DEMO' ? 'switch-to-practice' : 'switch-to-real-money';
    Customer.actions.switchAccount({ type: 'by-account-id', accountId, subSystem: type, sourceUI: reason });
  });

  return (
    <CoreView padding={20} gap={10} paddingBottom={getFooterBottomOffset(insets)}>
      {accounts?.map((account) => (
        <AccountItem key={account.id} account={account} isSelected={account.id === current?.id} onPress={choose} />
      ))}
      {!accounts && isLoading && <Skeletons />}
      {!accounts && !isLoading && <Retry flex="unset" paddingVertical={20} onRetry={refresh} />}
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

type ItemProps = { account: Account; isSelected: boolean; onPress: (account: Account) => void };

const AccountItem = memo(function AccountItem({ account, isSelected, onPress }: ItemProps) {
  const colors = useColors();
  const translate = useTranslate();
  const { tradingType, readyToTrade } = account;
  return (
    <CoreView
      height={ITEM_HEIGHT}
      paddingLeft={18}
      paddingRight={20}
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      borderWidth={1}
      borderRadius={20}
      borderColor={isSelected ? colors.brand : colors.stroke}
      backgroundColor={isSelected ? colors.highlightBrand : colors.mainBackground}
      hoverPressBaseColor={colors.hover}
      disabled={isSelected}
      onPress={() => onPress(account)}
      aria-label={translate(`Account.${tradingType}`)}
      aria-current={isSelected}
      testID={`own-account-item-${tradingType}${isSelected ? '-selected' : ''}`}
    >
      <TradingTypeLogo tradingType={tradingType} type="horizontal-small" />
      {isSelected && readyToTrade && <CurrentAccountValue />}
      {!isSelected && !readyToTrade && (
        <CoreText.DescriptionStrong color={colors.brand} lineHeight="compact" marginLeft={8}>
          {translate(ActivateAccountLocalizationKeyByTradingType[tradingType])}
        </CoreText.DescriptionStrong>
      )}
    </CoreView>
  );
});

function CurrentAccountValue() {
  const colors = useColors();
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
      color={total.value < 0 ? colors.negative : colors.text1}
      testID="current-account-value"
    >
      {total.formattedValue}
    </CoreText.ContentTitle>
  ) : null;
}

const Skeletons = () => (
  <Skeleton.Container gap={10}>
    {[0, 1, 2].map((index) => (
      <Skeleton.Bone key={index} height={ITEM_HEIGHT} borderRadius={20} />
    ))}
  </Skeleton.Container>
);
