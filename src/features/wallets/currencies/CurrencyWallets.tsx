import { useReduxState } from '@/core/centralStore/centralStore';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PotType, Wallet } from '@/core/schemas/wallets';
import { Missing } from '@/core/ui/components/Missing';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { createAccountStore } from '@/core/util/stores';
import { useEquityFundsReservedForOrders } from '@/store/account/cash';
import { CurrencyWalletListItem } from '../CurrencyWalletListItem';
import { useJoinWalletsRoom, useSortedWalletCurrencies, useWallets } from '../walletHooks';
import { getWalletBalance } from '../wallets';
import { getWalletsByCurrency } from '../walletsSlice';
import { useDescribeInterest } from './useDescribeInterest';

/** What becomes of wallets that the caller doesn't take: left out, behind a row that opens them, or in a group of their own. */
export type OtherCurrencies =
  | { otherCurrenciesStrategy: 'hide' | 'collapse' }
  | {
      otherCurrenciesStrategy: 'group';
      allowedCurrenciesGroupTitle: string;
      otherCurrenciesGroupTitle: string;
      otherCurrenciesGroupInfo: string;
    };

export type WalletRightButtonConfig = { text: string; onPress: (currencyCode: string) => void };

type Props = OtherCurrencies & {
  /** Loads what it shows. */
  fetchingEnabled: boolean;
  potType: PotType;
  sourceUI: string;
  /** All without them. */
  allowedCurrencies?: readonly string[];
  selectedCurrencyCode?: string;
  /** Whether cash counts that pending orders hold. */
  includeLockedCash?: boolean;
  onWalletSelect: (wallet: Wallet) => void;
  walletRightButtonConfig?: WalletRightButtonConfig;
  /** "allowed" and "other". */
  sectionsWithHiddenRightButton?: readonly string[];
  scrollToTop?: () => void;
  /** Lists with the same key are open or closed together. */
  syncExpandedStateKey: string;
  shouldShowApy?: boolean;
};

const useExpandedStore = createAccountStore<Record<string, boolean>>(() => ({}));

/** The wallets of a pot, one row a currency. */
export function CurrencyWallets(props: Props) {
  const { fetchingEnabled, potType, allowedCurrencies = [], otherCurrenciesStrategy, syncExpandedStateKey, scrollToTop } = props;
  const t = useTranslate();
  const wallets = useReduxState(getWalletsByCurrency);
  const needed = useWallets();
  useJoinWalletsRoom({ disabled: !fetchingEnabled });
  const describeInterest = useDescribeInterest({ disabled: !props.shouldShowApy });
  const sorted = useSortedWalletCurrencies([], { prioritizeNegativeWallets: true, sortByPot: potType });
  const isExpanded = useExpandedStore((state) => state[syncExpandedStateKey] ?? false);

  if (sorted.length === 0) return <Missing of={[needed]} flex="unset" minHeight={168} Placeholder={WalletsSkeleton} />;

  const isAllowed = (code: string) => allowedCurrencies.length === 0 || allowedCurrencies.includes(code);
  const allowed = sorted.filter(isAllowed);
  const others = otherCurrenciesStrategy === 'hide' ? [] : sorted.filter((code) => !isAllowed(code));
  const drawRows = (codes: readonly string[], section: 'allowed' | 'other') => {
    const button = props.sectionsWithHiddenRightButton?.includes(section) ? undefined : props.walletRightButtonConfig;
    return codes.map((code, index) => (
      <CurrencyWalletListItem
        key={code}
        currencyCode={code}
        potType={potType}
        selected={props.selectedCurrencyCode === undefined ? undefined : code === props.selectedCurrencyCode}
        isValueFaded={section === 'other'}
        description={describeInterest(code, getWalletBalance(wallets[code]!, potType))}
        onPress={() => props.onWalletSelect(wallets[code]!)}
        bottomSeparator={index < codes.length - 1}
        {...(button && {
          RightButtonComponent: CoreButton.SecondaryTiny,
          rightButtonText: button.text,
          onRightButtonPress: () => button.onPress(code),
        })}
      />
    ));
  };
  const toggle = () => {
    useExpandedStore.setState({ [syncExpandedStateKey]: !isExpanded });
    if (isExpanded) scrollToTop?.();
  };
  return (
    <CoreView>
      {props.otherCurrenciesStrategy === 'group' && <GroupHeader title={props.allowedCurrenciesGroupTitle} />}
      {drawRows(allowed, 'allowed')}
      {others.length > 0 && props.otherCurrenciesStrategy === 'group' && (
        <>
          <GroupHeader title={props.otherCurrenciesGroupTitle} description={props.otherCurrenciesGroupInfo} />
          {drawRows(others, 'other')}
        </>
      )}
      {others.length > 0 && otherCurrenciesStrategy === 'collapse' && (
        <>
          <ListItem.Master
            title={t('label.other-balances')}
            rightIcon={`direction-direction-${isExpanded ? 'up' : 'down'}-thickness-default`}
            rightIconSize={16}
            topSeparator
            onPress={toggle}
            testID="other-currencies-button"
          />
          <CoreAnimations.Collapsible collapsed={!isExpanded}>{drawRows(others, 'other')}</CoreAnimations.Collapsible>
        </>
      )}
      {props.includeLockedCash && potType === 'invest' && <LockedCash />}
    </CoreView>
  );
}

/** What orders in all currencies wait with: the wallets are without it. */
function LockedCash() {
  const t = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const locked = useEquityFundsReservedForOrders();
  if (!locked) return null;
  return (
    <KeyValueItem.HorizontalV2
      marginHorizontal={DefaultScrollViewPadding}
      keyText={t('label.held-for-orders')}
      valueText={format(locked)}
      testID="locked-cash"
    />
  );
}

const WalletsSkeleton = () => (
  <CoreView>
    {[0, 1, 2].map((row) => (
      <Skeleton.Row key={row} height={56} paddingHorizontal={DefaultScrollViewPadding} gap={14}>
        <Skeleton.Skull diameter={32} />
        <Skeleton.Bone width={50} height={17} />
        <CoreView flex={1} />
        <Skeleton.Bone width={90} height={17} />
      </Skeleton.Row>
    ))}
  </CoreView>
);
