/*
 * Draws one investment as a pressable row: the pie's chart, the date above the pie's name, and the
 * amount. Pressing it opens the details screen with the same type and transaction. The row is
 * memoized, so a parent's render passes it by as long as both props are the same references; a
 * transaction changed in place wouldn't be redrawn for that reason.
 */
import { memo, useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import type { RoundUpsSettingsType } from '@/core/schemas/roundUps';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { readMoment } from '@/core/util/calendarDate';
import { PieSize } from '@/features/pies/pieSizes';
import { TransactionRelativeDate } from '@/features/wallets/TransactionRelativeDate';
import { spareChangeInvestingTransactionDetailsScreen } from '../../roundUpsTransactionDetailsScreen';
import { RoundUpsPieChart } from './pieCharts';
import type { RoundUpsTransactionWithPie } from './useGetRoundUpsTransactionsWithPies';

type Props = { type: RoundUpsSettingsType; transaction: RoundUpsTransactionWithPie };

/**
 * Line height and line count stand after the spread, so they win over what the date component
 * passes in.
 */
const DateText = (props: CoreTextProps) => <CoreText.ContentLight {...props} lineHeight={25} numberOfLines={1} />;

/** What was invested, and when. */
export const SpareChangeTransaction = memo(function SpareChangeTransaction({ type, transaction }: Props) {
  const { investedMoney, pie, timeCreated } = transaction;
  // The sign is shown except for zero, so 4 in pounds reads +£4.00.
  const format = useCurrencyFormatter('precision-2', investedMoney.currencyCode, 'exceptZero');
  // Parsed again only when the timestamp changes.
  const date = useMemo(() => readMoment(timeCreated), [timeCreated]);
  return (
    <CoreRow
      gap={12}
      minHeight={70}
      hoverPressBaseColor="hover"
      onPress={spareChangeInvestingTransactionDetailsScreen.useOpen({ type, transaction })}
      testID={`round-ups-investment-${transaction.id}`}
    >
      <RoundUpsPieChart {...pie} size={PieSize.Small} />
      <CoreView flex={1}>
        <TransactionRelativeDate date={date} TextComponent={DateText} />
        <CoreText.Caption plain color="text2" numberOfLines={1}>
          {pie.name}
        </CoreText.Caption>
      </CoreView>
      <CoreText.ContentStrong color="positive" monospacedDigits lineHeight="compact">
        {format(investedMoney.amount)}
      </CoreText.ContentStrong>
    </CoreRow>
  );
});
