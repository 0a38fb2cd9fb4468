/*
 * Draws one row of a payment list: avatar, name, date, amount and a short status. With large text
 * the amount moves from the right edge to below the date, so that the name keeps its width. The
 * row holds no state, and reports a press with the transaction's id.
 */
import { memo, useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import { TransactionRelativeDate } from '@/features/wallets/TransactionRelativeDate';
import type { CardTransaction } from '../../cardSchemas';
import {
  getDisplayedTransactionAmount,
  getMerchantName,
  hasClearedTransactionAmount,
  isTransactionIncreasingBalance,
} from './cardTransactionAmounts';
import { MerchantAvatar } from './MerchantAvatar';

type Props = {
  transaction: CardTransaction;
  /** For a list that names the day. */
  timeOfDayOnly?: boolean;
  /** Its details are on display. */
  selected?: boolean;
  /**
   * Without it the row can't be pressed.
   */
  onPress?: (id: number) => void;
  /** Instead of what became of it. */
  customStatusKey?: 'cards.transaction-details.subscription';
};

/**
 * The order matters, as the first match wins. What became of the payment goes before its type, so
 * a pending refund reads as pending and a completed one as a refund. A plain completed payment
 * gets no text unless it is recurring.
 */
function useStatusText({ status, type, isRecurring }: CardTransaction): string | undefined {
  const t = useTranslate();
  if (status === 'PENDING') return t('cards.transaction-details.pending');
  if (status === 'DECLINED') return t('cards.transaction-details.declined');
  if (status === 'REVERTED') return t('cards.transaction-details.reverted');
  if (type === 'REFUND') return t('cards.transaction-type.refund');
  if (type === 'PAYOUT') return t('cards.transaction-type.payout');
  // With an unknown status it can't be called verified, so it falls through to the recurring
  // check.
  if (type === 'CARD_VERIFICATION' && status !== 'UNKNOWN') return t('cards.transaction-details.verified');
  return isRecurring ? t('cards.transaction-details.recurring') : undefined;
}

/**
 * Defined once outside the row, so that the date's text component keeps its identity between
 * renders.
 */
const DateText = (props: CoreTextProps) => <CoreText.Caption {...props} color="text2" monospacedDigits numberOfLines={1} />;

/** One payment, refund or withdrawal. */
export const TransactionHistoryItem = memo(function TransactionHistoryItem({
  transaction,
  timeOfDayOnly,
  selected = false,
  onPress,
  customStatusKey,
}: Props) {
  const t = useTranslate();
  const { id, currencyCode, merchant, timeCreated } = transaction;
  const format = useCurrencyFormatter('precision-2', currencyCode, 'exceptZero');
  const ownStatus = useStatusText(transaction);
  // Parsed again only when the time itself changes.
  const date = useMemo(() => readMoment(timeCreated), [timeCreated]);
  const isValueBelow = useIsTextLarge();
  // An amount that hasn't cleared is grey and struck through; a cleared one is coloured by whether
  // it raises the balance.
  const hasMoved = hasClearedTransactionAmount(transaction);
  // Built once and placed in one of two spots below. Beside the name it may take up to half of the
  // width; underneath, it has no such limit and aligns to the start.
  const amount = (
    <CoreView alignItems={isValueBelow ? 'flex-start' : 'flex-end'} flexShrink={0} maxWidth={isValueBelow ? undefined : '50%'}>
      <ValueText
        Text={CoreText.ContentStrong}
        lineHeight={25}
        monospacedDigits
        color={!hasMoved ? 'text2' : isTransactionIncreasingBalance(transaction) ? 'positive' : 'text1'}
        textDecorationLine={hasMoved ? undefined : 'line-through'}
      >
        {format(getDisplayedTransactionAmount(transaction))}
      </ValueText>
      <CoreText.Caption color="text2" numberOfLines={1}>
        {customStatusKey ? t(customStatusKey) : ownStatus}
      </CoreText.Caption>
    </CoreView>
  );
  // The negative margin and the padding cancel out: the highlight reaches 12 further on each side,
  // while the avatar and texts stay in line with the rest of the list.
  return (
    <CoreRow
      gap={12}
      minHeight={70}
      paddingVertical={10}
      // The mark is wider than the texts' lines.
      marginHorizontal={-12}
      paddingHorizontal={12}
      borderRadius={15}
      backgroundColor={selected ? 'highlightBrand' : undefined}
      hoverPressBaseColor={selected ? undefined : 'hover'}
      onPress={onPress && (() => onPress(id))}
      aria-current={selected}
      testID={`transaction-${id}`}
    >
      <MerchantAvatar merchant={merchant} />
      <CoreView flex={1}>
        <CoreText.ContentLight plain lineHeight={25} numberOfLines={isValueBelow ? 2 : 1}>
          {getMerchantName(t, transaction)}
        </CoreText.ContentLight>
        <TransactionRelativeDate date={date} timeOfDayOnly={timeOfDayOnly} TextComponent={DateText} />
        {isValueBelow && amount}
      </CoreView>
      {!isValueBelow && amount}
    </CoreRow>
  );
});
