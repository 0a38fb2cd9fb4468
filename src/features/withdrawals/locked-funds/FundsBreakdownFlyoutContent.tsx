/*
 * Lays out a sum from all the cash in a currency, less what is held for orders and what is locked,
 * down to what can be withdrawn. The figures come from one total, and the two deductions open
 * flyouts that explain them.
 */
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { round } from '@/core/util/rounding';
import { useGetWithdrawalTotalCash } from '../withdrawalEndpoints';
import { withdrawalLockedFundsPendingOrdersFlyout, withdrawalLockedFundsRewardsFlyout } from './lockedFundsFlyouts';

/**
 * The props are spread first, so the size and weight set here win over those that the row passes
 * in.
 */
const Total = (props: CoreTextProps) => <CoreText.Master {...props} fontSize={19} lineHeight={24} weight={500} />;

export function FundsBreakdownFlyoutContent({ currency, close }: FlyoutContentProps<{ currency: string }>) {
  const t = useTranslate();
  const { data: total } = useGetWithdrawalTotalCash({ query: { currency } });
  const format = useCurrencyFormatter('precision-2', currency);
  const explainOrders = withdrawalLockedFundsPendingOrdersFlyout.useOpen(() => ({ currency }));
  const explainLocks = withdrawalLockedFundsRewardsFlyout.useOpen(() => ({ currency }));
  // Until the total is there all three sums are 0, which hides both deductions and shows zero in
  // the first and last rows.
  const { amount = 0, lockedCash, blockedForOrders: ordered = 0 } = total ?? {};
  // The first row adds the parts up again: 70 free, 20 locked and 10 for orders give 100, then
  // -10, -20 and 70. It is rounded because 0.1 + 0.2 would otherwise come to 0.30000000000000004.
  const locked = lockedCash?.total ?? 0;
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={10}>
      <KeyValueItem.HorizontalV2 keyText={t('withdrawal.all-cash')} valueText={format(round(amount + locked + ordered, 2))} />
      {ordered !== 0 && (
        <KeyValueItem.HorizontalV2
          keyText={t('withdrawal.held-for-orders')}
          keyUnderline
          onKeyAreaPress={explainOrders}
          valueText={format(-ordered)}
        />
      )}
      {locked !== 0 && (
        <KeyValueItem.HorizontalV2
          keyText={t('UIControls.lockedFunds')}
          keyUnderline
          onKeyAreaPress={explainLocks}
          valueText={format(-locked)}
        />
      )}
      <KeyValueItem.HorizontalV2 keyText={t('withdrawal.can-withdraw')} valueText={format(amount)} ValueComponent={Total} />
      <FlyoutActions primaryButton={{ text: t('UIControls.OK'), onPress: () => close() }} />
    </CoreView>
  );
}
