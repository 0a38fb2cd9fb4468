/*
 * Draws one side of an exchange: the currency with its picker, the amount field, and the balance
 * beneath. The same component serves selling and buying, with the side choosing texts, test IDs
 * and which field takes the keys. It keeps no amount or currency of its own: changes go up through
 * the callbacks and come back as props. Its own state is the measured width, which tells the
 * amount field how much room it has.
 */
import { type Ref, useMemo, useState } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { PotType } from '@/core/schemas/wallets';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Tag } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';
import { changeCurrencyFlyout } from '../changeCurrencyFlyout';
import type { ExchangeSide } from '../exchangeEndpoints';
import { getAmountInputScalingThresholdsBasedOnDeviceSize } from '../exchangeInputs';
import { useShowFundsNegativeBalanceInfo } from '../negativeBalance';
import { Label } from './ExchangeCaption';

type Props = {
  side: ExchangeSide;
  potType: PotType;
  sourceUI: string;
  currency: string;
  /**
   * Both panels get the same list, including the currency of the opposite side; picking that one
   * makes the screen swap the two.
   */
  currencies: readonly string[];
  onCurrencySelect: (currency: string) => void;
  /**
   * Undefined leaves the field empty, with its placeholder.
   */
  amount: number | undefined;
  onAmountChange: (amount: number | undefined) => void;
  /** Follows from the other amount, which has changed since. */
  isOld: boolean;
  /**
   * May be negative; the balance line can then be pressed for an explanation.
   */
  balance: number;
  isTooMuch: boolean;
  inputRef: Ref<AmountInputHandle>;
};

export function ExchangeSidePanel(props: Props) {
  const { side, potType, currency, currencies, amount, balance, isTooMuch } = props;
  const t = useTranslate();
  const colors = useColors();
  // Read here, outside the provider below, so the scaling thresholds follow the real container and
  // not the narrowed one.
  const container = { ...useContainerDimensions(), insets: useContainerSafeAreaInsets() };
  // Stands at 180 until the first layout reports the real room. The measured column has flex 1, so
  // its width comes from the row rather than from the amount, and measuring can't set off a loop.
  const [width, setWidth] = useState(180);
  const formatBalance = useCurrencyFormatter('precision-2', currency);
  const showNegativeBalanceInfo = useShowFundsNegativeBalanceInfo(potType);
  const opener = changeCurrencyFlyout.useOpen(() => ({
    title: t(`payments.exchange-funds.${side}`),
    initialPotType: potType,
    loggingProps: { sourceUI: props.sourceUI },
    includeLockedCash: false,
    canChangePot: false,
    allowedCurrencies: currencies,
    otherCurrenciesStrategy: 'hide',
    selectedCurrencyCode: currency,
    onCurrencySelect: props.onCurrencySelect,
  }));
  // Memoised because a new function at each render would be a new component type to React, which
  // would then mount the avatar afresh on every keystroke.
  const Picture = useMemo(() => () => <CurrencyAvatar currencyCode={currency} size={24} round />, [currency]);
  // The padding calls a hook inside the JSX, so no early return may be placed above it. In the
  // amount's colour being old comes before being too much: a derived amount awaiting its quote is
  // grey even when it exceeds the balance.
  return (
    <CoreView
      role="group"
      backgroundColor="altBackground"
      borderRadius={20}
      paddingTop={20}
      // Below the last line lies the button that swaps the sides.
      paddingBottom={useIsTextLarge() ? 35 : 20}
      paddingHorizontal={15}
      gap={10}
    >
      <CoreRow gap={10}>
        <Tag.LargeArrow
          text={currency}
          LeftContentComponent={Picture}
          backgroundColor={colors.mainBackground}
          onPress={opener}
          aria-label={`${t(`payments.exchange-funds.${side}`)}, ${currency}`}
          testID={`exchange-${side}-currency`}
        />
        <CoreView flex={1} alignItems="flex-end" onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
          {/* The amount fits itself into the room beside the currency. */}
          <ContainerProvider value={{ ...container, width: width + 2 * DefaultScrollViewPadding }}>
            <AmountInput
              ref={props.inputRef}
              value={amount}
              onChange={props.onAmountChange}
              currency={currency}
              fontSize={30}
              height={40}
              color={props.isOld ? 'text2' : isTooMuch ? 'negative' : 'text1'}
              scalingThresholds={getAmountInputScalingThresholdsBasedOnDeviceSize(container)}
              minimumFractionDigits={0}
              maximumFractionDigits={2}
              maximumIntegerDigits={10}
              valueWhenEmptyOnBlur="none"
              placeholder="0"
              controlledWhileFocused
              takesKeys={side === 'from'}
              aria-label={t(`payments.exchange-funds.${side}`)}
              testID={`exchange-${side}-amount`}
            />
          </ContainerProvider>
        </CoreView>
      </CoreRow>
      <CoreView flexDirection="row" flexWrap="wrap" justifyContent="space-between" gap={10}>
        <Label
          text={t('payments.exchange-funds.balance', { amount: formatBalance(balance) })}
          color={isTooMuch ? colors.negative : undefined}
          onPress={balance < 0 ? showNegativeBalanceInfo : undefined}
          testID={`exchange-${side}-balance`}
        />
        <Label text={t(`payments.exchange-funds.${side}`)} />
      </CoreView>
    </CoreView>
  );
}
