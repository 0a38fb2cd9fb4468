import { useRef, useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { BottomActions } from '@/core/ui/BottomActions';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { AmountNumpad } from '@/core/ui/numpad/AmountNumpad';
import { useNumpadInput } from '@/core/ui/numpad/useNumpadInput';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useColors } from '@/core/ui/theme';
import { useOneAtATime } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentPriceFormatter, useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useExtendedInstrumentDescription } from '@/features/instruments/instrumentTexts';
import { useAveragePurchasePriceValidations } from '../averagePurchasePrice';
import { getIncomingTransferInstrument, removeInstrument, setInstrument } from '../incomingTransferFlow';
import { useHoldingValue } from './holdingValues';

/** "specify": the customer knows what they have paid; "current": it counts from today. */
type PriceOption = 'specify' | 'current';

/** How many there are at the other broker, and what they have cost. */
export function IncomingPortfolioTransferInstrumentDetailsScreenContent({ ticker, navigation }: ScreenProps<{ ticker: string }>) {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const { text2 } = useColors();
  const instrument = useInstrument(ticker);
  const description = useExtendedInstrumentDescription(instrument);
  const today = useInstrumentPrice(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatQuantity = useInstrumentQuantityWithUnitsFormatter(instrument);
  const formatValue = useAccountCurrencyFormatter('precision-2');

  const [known] = useState(() => getIncomingTransferInstrument(ticker));
  const [quantity, setQuantity] = useState(known?.quantity);
  const [price, setPrice] = useState(known?.price);
  const [option, setOption] = useState<PriceOption>(known?.price === undefined ? 'current' : 'specify');
  /** The keys type one of the two at a time. */
  const [isTypingPrice, setIsTypingPrice] = useState(false);
  const input = useRef<AmountInputHandle>(null);
  const { numpadInput } = useNumpadInput(input);
  const { isLoading, validate } = useAveragePurchasePriceValidations(ticker);
  const { value } = useHoldingValue({ ticker, quantity: quantity ?? 0 });

  const choosePrice = selectableList.useOpen(() => ({
    items: [
      { id: 'specify', title: translate('portfolio-transfer.incoming.holding.specify'), testID: 'price-specify' },
      { id: 'current', title: translate('portfolio-transfer.incoming.holding.current'), testID: 'price-current' },
    ],
    initialSelectedItemId: option,
    title: translate('portfolio-transfer.incoming.holding.price'),
    insertInitialSelectedItemAtTop: false,
    onItemSelect(id) {
      setOption(id as PriceOption);
      setIsTypingPrice(id === 'specify');
    },
  }));

  const save = useOneAtATime(async () => {
    if (isTypingPrice) {
      if (!price) setOption('current');
      return setIsTypingPrice(false);
    }
    if (!quantity) return;
    const paid = option === 'specify' ? price : today && round(today, instrument?.digitsPrecision ?? 2);
    if (option === 'specify' && paid !== undefined && !(await validate(paid))) return;
    setInstrument({ ticker, quantity, ...(paid !== undefined && { price: paid }) });
    // With the search, if it was found there.
    navigation?.close();
  });
  const remove = () => {
    removeInstrument(ticker);
    navigation?.close();
  };

  const isPriceKnown = option === 'specify' && price !== undefined;
  return (
    <CoreView flex={1}>
      <CoreView alignItems="center" gap={6} paddingHorizontal={DefaultScrollViewPadding}>
        <InstrumentAvatar ticker={ticker} size={50} />
        <CoreText.ContentTitle plain textAlign="center" lineHeight="compact" numberOfLines={2}>
          {instrument?.fullName ?? ticker}
        </CoreText.ContentTitle>
        <CoreText.Caption plain textAlign="center" color={text2} numberOfLines={1}>
          {description}
        </CoreText.Caption>
      </CoreView>
      <CoreView flex={1} alignItems="center" justifyContent="center" gap={12} paddingHorizontal={DefaultScrollViewPadding}>
        <CoreText.DescriptionLight color={text2}>
          {translate(isTypingPrice ? 'portfolio-transfer.incoming.holding.price' : 'portfolio-transfer.incoming.holding.quantity')}
        </CoreText.DescriptionLight>
        <AmountInput
          key={isTypingPrice ? 'price' : 'quantity'}
          ref={input}
          editable={false}
          fontSize={70}
          placeholder="0"
          placeholderTextColor="altIcon"
          value={isTypingPrice ? price : quantity}
          onChange={isTypingPrice ? setPrice : setQuantity}
          currency={isTypingPrice ? instrument?.currency : undefined}
          minimumFractionDigits={0}
          maximumFractionDigits={isTypingPrice ? instrument?.digitsPrecision : instrument?.quantityPrecision}
          maximumIntegerDigits={9}
          aria-label={translate(
            isTypingPrice ? 'portfolio-transfer.incoming.holding.price' : 'portfolio-transfer.incoming.holding.quantity',
          )}
          testID="holding-amount"
        />
        {!isTypingPrice && (
          <>
            <CoreText.DescriptionRegular monospacedDigits color={text2}>
              {translate('portfolio-transfer.incoming.holding.value', { value: value === undefined ? Dash : formatValue(value) })}
            </CoreText.DescriptionRegular>
            <CoreButton.OutlinedTiny
              alignSelf="center"
              text={
                isPriceKnown
                  ? translate('portfolio-transfer.paid-each', { price: formatPrice(price) })
                  : translate('portfolio-transfer.incoming.holding.current')
              }
              icon="direction-direction-down-thickness-default"
              iconSize={14}
              onPress={choosePrice}
              testID="holding-price"
            />
          </>
        )}
      </CoreView>
      <AmountNumpad inputRef={numpadInput} />
      <BottomActions
        backgroundGradient={false}
        primaryButton={{
          text: isTypingPrice
            ? translate('portfolio-transfer.incoming.holding.use-price')
            : known
              ? translate('UIControls.save')
              : quantity
                ? translate('portfolio-transfer.incoming.holding.add', { quantity: formatQuantity(quantity) })
                : translate('portfolio-transfer.incoming.instruments.add'),
          disabled: !isTypingPrice && !quantity,
          loading: isLoading,
          onPress: save,
          testID: 'save-holding',
        }}
        secondaryButton={
          known && !isTypingPrice
            ? { text: translate('portfolio-transfer.incoming.holding.remove'), onPress: remove, testID: 'remove-holding' }
            : undefined
        }
      />
    </CoreView>
  );
}
