/*
 * Shows one round-up investment: when it happened, how much was invested, into which pie, and what
 * the money came from. The transaction arrives complete in the screen's parameters, so the upper
 * part needs no request. Only the source is fetched, and the type decides whether sourceId is
 * looked up as a card transaction or as a cashback. The pie and the source can each be opened in a
 * modal above this screen.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { Missing } from '@/core/ui/components/Missing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { Icon } from '@/core/ui/Icon';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readMoment } from '@/core/util/calendarDate';
import { pieScreen } from '@/features/pies/pieScreen';
import { PieSize } from '@/features/pies/pieSizes';
import { useHasPie } from '@/features/pies/pieStore';
import { TransactionHistoryItemSkeleton } from '@/features/wallets/TransactionSkeletons';
import { cardsCashbackDetailsScreen } from '../../cardsCashbackDetailsScreen';
import { cardTransactionDetailsScreen } from '../../cardTransactionDetailsScreen';
import { useGetCardTransaction, useGetCardsCashback } from '../../cardTransactionsEndpoints';
import type { TransactionDetailsParams } from '../../roundUpsTransactionDetailsScreen';
import { CardsSectionTitle } from '../CardsSectionTitle';
import { CashbackHistoryItem, CashbackHistoryItemSkeleton } from '../cashback/CashbackHistoryItem';
import { TransactionHistoryItem } from '../transactions/TransactionHistoryItem';
import { RoundUpsPieChart } from './pieCharts';

export function RoundUpsTransactionDetailsScreenContent({ type, transaction }: ScreenProps<TransactionDetailsParams>) {
  const t = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  // The transaction carries its own pie with name and chart data, apart from the pieId used to
  // reach the live one.
  const { investedMoney, pie, pieId, sourceId, timeCreated } = transaction;
  // Prepared on each render because it is a hook, but attached to the row only if the pie is
  // there.
  const openPie = pieScreen.useOpen({ pieId, sourceUI: 'round-ups' }, { strategy: 'modal' });
  // For a pie that the store doesn't have, the row still shows the name and picture from the
  // transaction, but loses its arrow and can't be pressed.
  const hasPie = useHasPie(pieId);
  // A creation time that readMoment gives no value for is passed to the formatter as NaN. The
  // amount is shown in the currency of the transaction, with two decimals and a sign unless it is
  // zero.
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, paddingTop: 10, gap: 20 }}>
      <CoreView>
        <CoreText.DescriptionLight color="text2" lineHeight="compact">
          {formatDate(readMoment(timeCreated) ?? NaN)}
        </CoreText.DescriptionLight>
        <CurrencyAmount.ExtraLarge
          value={investedMoney.amount}
          currency={investedMoney.currencyCode}
          precision={2}
          signDisplay="exceptZero"
          color="positive"
        />
      </CoreView>
      <CoreRow gap={12} padding={12} borderRadius={20} backgroundColor="altBackground" onPress={hasPie ? openPie : undefined}>
        <RoundUpsPieChart {...pie} size={PieSize.Small} />
        <CoreText.ContentLight plain flex={1} lineHeight="compact" numberOfLines={2}>
          {pie.name}
        </CoreText.ContentLight>
        {hasPie && <Icon name="direction-direction-forward-thickness-default" size={14} color="altIcon" />}
      </CoreRow>
      <CoreView>
        <CardsSectionTitle text={t('cards.round-ups.came-from')} marginBottom={0} />
        {type === 'SPARE_CHANGE' ? (
          <SpareChangeSourceTransaction transactionId={sourceId} />
        ) : (
          <CashbackInvestingSourceTransaction cashbackId={sourceId} />
        )}
      </CoreView>
    </CoreScrollView>
  );
}

/**
 * The two kinds of source are separate components because each calls its own request hook.
 * Mounting just the matching one sends only that request, and a sourceId is never looked up as the
 * wrong kind.
 */
export function SpareChangeSourceTransaction({ transactionId }: { transactionId: number }) {
  const source = useGetCardTransaction({ path: { transactionId } });
  // While there is no data, loading and failure are both left to Missing, with a minimum height of
  // 70 for the row. Once there is data, a failed refresh doesn't take the row away.
  if (!source.data) return <Missing of={[source]} Placeholder={TransactionHistoryItemSkeleton} flex="unset" minHeight={70} horizontal />;
  // The details are told not to open the card in a modal, and are themselves opened as one, so
  // closing them leads back here.
  const open = () =>
    cardTransactionDetailsScreen.open({ transactionId, openCardInModal: false, sourceUI: 'round-ups-transaction' }, { strategy: 'modal' });
  return <TransactionHistoryItem transaction={source.data} onPress={open} />;
}

/**
 * The counterpart for cashback: sourceId is here the id of a cashback, and the row opens that
 * cashback's details in a modal.
 */
export function CashbackInvestingSourceTransaction({ cashbackId }: { cashbackId: number }) {
  const source = useGetCardsCashback({ path: { cashbackId } });
  // The same rule as for card transactions, with a placeholder shaped like a cashback row.
  if (!source.data) return <Missing of={[source]} Placeholder={CashbackHistoryItemSkeleton} flex="unset" minHeight={70} horizontal />;
  return (
    <CashbackHistoryItem cashback={source.data} onPress={() => cardsCashbackDetailsScreen.open({ cashbackId }, { strategy: 'modal' })} />
  );
}
