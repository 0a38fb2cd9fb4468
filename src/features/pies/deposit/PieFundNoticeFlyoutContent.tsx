/*
 * Tells the customer what a plan takes from their free cash now and later, and offers one of two
 * buttons. With enough free the button confirms, and the answer `confirmed` goes to whoever opened
 * the flyout. With too little it leads to a deposit of what is missing, which gives no such
 * answer.
 */
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { HorizontalSeparator } from '@/core/ui/separators';
import { round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { useEquityTradingFreeFunds } from '@/features/trading/useEquityTradingFreeFunds';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import type { PieFundNoticeProps } from './pieFundNoticeFlyout';

export function PieFundNoticeFlyoutContent({
  initialAmount,
  recurringAmount,
  localizedRecurringInterval: interval,
  onClose,
  close,
}: FlyoutContentProps<PieFundNoticeProps>) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const currency = useAccountCurrencyCode();
  const free = useEquityTradingFreeFunds();
  const { start, isLoading } = useStartDepositFlow();
  // With 50 to pay and 37.4 free, 12.6 is missing. Rounding drops the tails of binary fractions,
  // which could otherwise leave a tiny amount above zero and turn the button into a deposit.
  // Unknown free funds count as nothing missing: the row shows a dash and the customer can still
  // confirm.
  const missing = free === undefined ? 0 : round(initialAmount - free, 2);
  const facts = [
    ['pies.deposit.cash.free', free === undefined ? Dash : format(free)],
    ['pies.deposit.cash.now', format(initialAmount)],
    ['pies.deposit.cash.later', `${format(recurringAmount)} · ${interval}`],
  ] as const;
  return (
    <CoreView paddingHorizontal={20} testID="pie-fund-notice">
      {facts.map(([key, value], index) => (
        <CoreView key={key}>
          {index > 0 && <HorizontalSeparator />}
          <KeyValueItem.HorizontalV2 keyText={translate(key)} valueText={value} />
        </CoreView>
      ))}
      <CoreText.DescriptionLight color={missing > 0 ? 'warning' : 'text2'} lineHeight="compact" marginTop={10} marginBottom={20}>
        {missing > 0 ? translate('pies.deposit.cash.missing', { amount: format(missing) }) : translate('pies.deposit.cash.description')}
      </CoreText.DescriptionLight>
      <FlyoutActions
        primaryButton={
          missing > 0
            ? {
                text: translate('label.deposit'),
                loading: isLoading,
                // Closes without `onClose('confirmed')`, so a caller that waits for that answer
                // doesn't go on with the payment while the money is still to come.
                onPress: async () => {
                  close();
                  // Rounded up to whole units, so the deposit covers the gap: 12.6 missing becomes
                  // 13.
                  await start({ sourceUI: 'pie-invest', currency, amount: Math.ceil(missing) });
                },
                testID: 'pie-fund-notice-deposit',
              }
            : {
                text: translate('pies.deposit.cash.confirm', { amount: format(initialAmount) }),
                onPress: () => {
                  if (refuseUnreadPress()) return;
                  // The answer goes out before the flyout closes, since closing by itself doesn't
                  // count as a confirmation.
                  onClose('confirmed');
                  close();
                },
                testID: 'pie-fund-notice-confirm',
              }
        }
      />
    </CoreView>
  );
}
