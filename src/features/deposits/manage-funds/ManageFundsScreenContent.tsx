/*
 * Draws the money management screen: a row of tiles for depositing, converting and withdrawing, a
 * list of links below it, and a section for moving funds where that is possible. Two separate
 * checks govern access. Whether the customer can deposit decides on recurring payments, payment
 * methods and moving funds, while whether the account is active decides on converting, withdrawing
 * and withdrawal requests. The sections call the hooks they need themselves, so little is passed
 * down from the top.
 */
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import type { PressAction } from '@/core/ui/pressAction';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useGetCanDeposit } from '@/features/payments/canDeposit';
import { exchangeFundsScreen } from '@/features/wallets/exchangeFundsScreen';
import { useWallets } from '@/features/wallets/walletHooks';
import { getIsEligibleForWallets } from '@/features/wallets/walletsSlice';
import { withdrawalAmountScreen } from '@/features/withdrawals/withdrawalAmountScreen';
import { withdrawalRequestsScreen } from '@/features/withdrawals/withdrawalRequestsScreen';
import { useCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';
import { useRetrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { handleForbiddenActionForInactiveAccount } from '@/store/onboarding/readyToTrade';
import { paymentMethodsScreen } from '../manageFundsScreens';
import { moveFundsScreen } from '../moveFundsScreens';
import { recurringPaymentsScreen } from '../recurring-payments/recurringPaymentsScreen';
import { useStartDepositFlow } from '../startDepositFlow';

/**
 * Shared by the deposit, convert and withdraw tiles, so that all three flows name the same origin.
 */
const sourceUI = 'manage-funds';

export function ManageFundsScreenContent() {
  const canDeposit = useGetCanDeposit();
  const { data: accounts } = useRetrieveCustomerAccounts();
  // Moving needs a second live account: one gives false, two give true. Until the accounts have
  // loaded the count is 0, so the section appears only afterwards.
  const canMoveFunds = canDeposit && (accounts?.LIVE.length ?? 0) > 1;
  return (
    <CoreScrollView contentContainerStyle={{ paddingTop: 10, gap: 20 }} testID="scroll-view">
      <TilesSection />
      <ItemsSection hasBottomSeparator={!canMoveFunds} />
      {canMoveFunds && <ManageFundsMoveFundsSection />}
    </CoreScrollView>
  );
}

type TileProps = {
  testID: string;
  icon: string;
  iconSize: number;
  /**
   * Callers pass what the translator returns, which may be undefined.
   */
  text: string | undefined;
  onPress: PressAction;
  /**
   * Replaces the icon with a spinner inside the same 24-point box, so the tile keeps its size.
   */
  loading?: boolean;
  /**
   * Changes the look only; a faded tile still takes presses unless disabled is set as well.
   */
  faded?: boolean;
  disabled?: boolean;
};

/**
 * The props not picked out here (testID, onPress and disabled) reach the view through the spread.
 */
function Tile({ icon, iconSize, text, loading = false, faded = false, ...button }: TileProps) {
  return (
    <CoreView
      flexGrow={1}
      minWidth={100}
      minHeight={90}
      padding={15}
      gap={10}
      justifyContent="space-between"
      borderRadius={20}
      backgroundColor="altBackground"
      hoverPressBaseColor="hover"
      opacity={faded ? 0.5 : 1}
      aria-busy={loading}
      {...button}
    >
      <CoreView height={24} alignSelf="flex-start" justifyContent="center">
        {loading ? <Loader flex="unset" indicatorSize="small" /> : <Icon name={icon} size={iconSize} containerSize={24} color="brand" />}
      </CoreView>
      <CoreText.DescriptionStrong lineHeight="compact" numberOfLines={1}>
        {text}
      </CoreText.DescriptionStrong>
    </CoreView>
  );
}

function TilesSection() {
  const t = useTranslate();
  // Nothing here reads what this returns; whether the convert tile appears is decided by the
  // central store below.
  useWallets({});
  const row = useRef<ScrollViewInstance>(null);
  const isActive = useCustomerIsReadyToTradeWithActivationStatusCheck();
  const hasWallets = useReduxState(getIsEligibleForWallets);
  const deposit = useStartDepositFlow();
  const exchange = exchangeFundsScreen.useOpen({ sourceUI, potType: 'invest' });
  const withdrawal = withdrawalAmountScreen.useOpen({ sourceUI }, { strategy: 'modal' });
  // Spread onto the convert and withdraw tiles. The deposit tile goes without it, so a customer
  // whose account isn't active can still press it.
  const onlyActive = { faded: !isActive, disabled: !isActive };
  return (
    <CoreScrollView
      ref={row}
      horizontal
      contentContainerStyle={{ flexGrow: 1, gap: 10, paddingHorizontal: DefaultScrollViewPadding }}
      horizontalScrollArrowsProps={{ small: true, gradient: true }}
    >
      <Tile
        testID="deposit"
        icon="plus-size-small-outline-yes-platform-mobile"
        iconSize={24}
        text={t('label.deposit')}
        loading={deposit.isLoading}
        onPress={() => {
          // Deposit is the first tile, so scrolling to 0 brings it fully into view, with the
          // spinner it may show while the flow starts.
          row.current?.scrollTo({ x: 0, animated: true });
          return deposit.start({ sourceUI });
        }}
      />
      {hasWallets && (
        <Tile
          testID="convert"
          icon="convert-orientation-horizontal"
          iconSize={24}
          text={t('label.convert')}
          loading={exchange.isLoading}
          onPress={() => exchange.open()}
          {...onlyActive}
        />
      )}
      <Tile
        testID="withdraw"
        icon="bank-account-icon-type-bank-account"
        iconSize={24}
        text={t('label.withdraw')}
        loading={withdrawal.isLoading}
        onPress={() => {
          // Withdraw is the last tile, so the end of the row is where it is fully visible.
          row.current?.scrollToEnd({ animated: true });
          return withdrawal.open();
        }}
        {...onlyActive}
      />
    </CoreScrollView>
  );
}

/**
 * The last row draws its separator only when the section for moving funds doesn't follow.
 */
function ItemsSection({ hasBottomSeparator }: { hasBottomSeparator: boolean }) {
  const t = useTranslate();
  const canDeposit = useGetCanDeposit();
  const isActive = useCustomerIsReadyToTradeWithActivationStatusCheck();
  const recurringPayments = recurringPaymentsScreen.useOpen();
  const paymentMethods = paymentMethodsScreen.useOpen();
  // The first two rows stay pressable when faded: in place of opening their screen, the press goes
  // to this handler. The withdrawal requests row is disabled outright instead.
  const explain = () => handleForbiddenActionForInactiveAccount('deposit');
  return (
    <CoreView>
      <ListItem.RightArrow
        title={t('payments.recurring-payments') ?? ''}
        leftIcon="calendar-size-default"
        faded={!canDeposit}
        onPress={canDeposit ? recurringPayments : explain}
        bottomSeparator
        testID="recurring-payments"
      />
      <ListItem.RightArrow
        title={t('payments.payment-methods') ?? ''}
        leftIcon="card"
        faded={!canDeposit}
        onPress={canDeposit ? paymentMethods : explain}
        bottomSeparator
        testID="payment-methods"
      />
      <ListItem.RightArrow
        title={t('ManageFunds.withdrawalRequests') ?? ''}
        leftIcon="money-plus-off-fill-off"
        faded={!isActive}
        disabled={!isActive}
        onPress={withdrawalRequestsScreen.useOpen()}
        bottomSeparator={hasBottomSeparator}
        testID="withdraw-requests"
      />
    </CoreView>
  );
}

/** Leads to moving money between the customer's accounts. */
const ManageFundsMoveFundsSection = () => {
  // Being a component of its own, this can be left out by the parent without breaking the rules of
  // hooks, and the opener below is set up only when the section is shown.
  const t = useTranslate();
  return (
    <CoreView>
      <GroupHeader title={t('move-funds.section')} />
      <ListItem.RightArrow
        title={t('MoveFundsViewController.title') ?? ''}
        description={t('move-funds.section.description')}
        leftIcon="convert-orientation-vertical"
        onPress={moveFundsScreen.useOpen({}, { strategy: 'modal' })}
        testID="move-funds"
      />
    </CoreView>
  );
};
