/*
 * Shows one transfer with its time, its amount and both pots, all taken from the screen's params
 * without a request. The button below opens the move screen with the direction turned round and
 * the same currency and amount filled in, so nothing is sent from here.
 */
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { readMoment } from '@/core/util/calendarDate';
import type { SpendingPotsTransfer } from '@/features/wallets/spendingPotsTransfers';
import { spendingPotsMoveCashScreen } from '../../spendingPotsMoveCashScreen';

/**
 * Keyed by the upper-case names that transfers use; as const keeps the values literal keys instead
 * of plain strings.
 */
const keys = { INVEST: 'label.main', SPENDING: 'label.spending' } as const;

export function TransferDetailsScreenContent({ transfer }: ScreenProps<{ transfer: SpendingPotsTransfer }>) {
  const t = useTranslate();
  const { amount, currencyCode, fromPot, toPot, timeCreated } = transfer;
  // Where readMoment gives no value, NaN takes its place, so the formatter gets a number either
  // way.
  const date = useDateFormatter('1 Jan 1970, 00:00')(readMoment(timeCreated) ?? NaN);
  const format = useCurrencyFormatter('precision-2', currencyCode);
  // The way back starts where the transfer ended: a toPot of 'SPENDING' becomes a fromPot of
  // 'spending', in the lower case of PotType. Passing the amount also makes the move screen keep
  // this currency if it has a wallet, even with that pot empty.
  const moveBack = spendingPotsMoveCashScreen.useOpen(
    { fromPot: toPot === 'SPENDING' ? 'spending' : 'invest', currencyCode, amount, sourceUI: 'pots-transfer-details' },
    { strategy: 'modal' },
  );
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 20 }}
      bottomActionsProps={{ secondaryButton: { text: t('spending-pots.move-back', { amount: format(amount) }), onPress: moveBack } }}
    >
      <CoreView>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {date}
        </CoreText.DescriptionLight>
        <CurrencyAmount.ExtraLarge value={amount} currency={currencyCode} precision={2} />
      </CoreView>
      <CoreView>
        <KeyValueItem.HorizontalV2 keyText={t('spending-pots.from')} valueText={t(keys[fromPot])} />
        <HorizontalSeparator />
        <KeyValueItem.HorizontalV2 keyText={t('spending-pots.to')} valueText={t(keys[toPot])} />
      </CoreView>
    </CoreScrollView>
  );
}
