import { useMemo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { AvatarMoneyYellowImage } from '@/core/ui/images/moneyImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import { spendingPotsTransfersHistoryDetailsScreen } from '@/features/cards/spendingPotsTransfersScreens';
import { EmptyListState } from './EmptyListState';
import type { SpendingPotsTransfer } from './spendingPotsTransfers';
import { TransactionRelativeDate } from './TransactionRelativeDate';

const potKeys = { INVEST: 'label.main', SPENDING: 'label.spending' } as const;

export const getPotsTransferText = ({ fromPot, toPot }: Pick<SpendingPotsTransfer, 'fromPot' | 'toPot'>, translate: Translate): string =>
  `${translate(potKeys[fromPot])} → ${translate(potKeys[toPot])}`;

const Caption = (props: CoreTextProps) => <CoreText.Caption {...props} color="text2" />;

/** One transfer between the pots. Its direction is in its name, and not in a sign. */
export function SpendingPotsTransferHistoryItem({ transfer }: { transfer: SpendingPotsTransfer }) {
  const t = useTranslate();
  const format = useCurrencyFormatter('precision-2', transfer.currencyCode, 'never');
  const date = useMemo(() => readMoment(transfer.timeCreated), [transfer.timeCreated]);
  const isValueBelow = useIsTextLarge();
  const amount = (
    <ValueText Text={CoreText.ContentTitle} lineHeight={25} marginBottom={isValueBelow ? 0 : 20} monospacedDigits>
      {format(transfer.amount)}
    </ValueText>
  );
  return (
    <CoreView
      flexDirection="row"
      gap={12}
      paddingVertical={10}
      paddingHorizontal={DefaultScrollViewPadding}
      hoverPressBaseColor="hover"
      onPress={spendingPotsTransfersHistoryDetailsScreen.useOpen({ transfer })}
      testID={`pots-transfer-${transfer.id}`}
    >
      <AvatarMoneyYellowImage forceDimensions={{ width: 50, height: 50 }} style={{ borderRadius: 17 }} />
      <CoreView flex={1}>
        <CoreText.ContentLight lineHeight={25}>{getPotsTransferText(transfer, t)}</CoreText.ContentLight>
        <TransactionRelativeDate date={date} withRelativeMinutes TextComponent={Caption} />
        {isValueBelow && amount}
      </CoreView>
      {!isValueBelow && amount}
    </CoreView>
  );
}

export const NoSpendingPotsTransfers = () => (
  <CoreView marginHorizontal={DefaultScrollViewPadding}>
    <EmptyListState text={useTranslate()('spending-pots.no-transfers')} testID="no-pots-transfers" />
  </CoreView>
);
