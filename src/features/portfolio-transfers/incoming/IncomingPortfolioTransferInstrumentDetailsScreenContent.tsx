import { useEffect, useRef, useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useIncomingPortfolioTransferSetFocusedScreen } from '@/core/layout/focusedFlowScreen';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { BottomActions } from '@/core/ui/BottomActions';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { AmountNumpad } from '@/core/ui/numpad/AmountNumpad';
import { useNumpadInput } from '@/core/ui/numpad/useNumpadInput';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useEventCallback, useOneAtATime, useValueDidUpdate } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentPriceFormatter, useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useExtendedInstrumentDescription } from '@/features/instruments/instrumentTexts';
import { useShouldUseCustomKeyboard } from '@/features/payments/amountInputSettings';
import { useAveragePurchasePriceValidations } from '../details/averagePurchasePrice';
import { getIncomingTransferInstrument, removeInstrument, setInstrument } from '../incomingTransferFlow';
import { useHoldingValue } from './holdingValues';

/** "specify": the customer knows what they have paid; "current": it counts from today. */
type PriceOption = 'specify' | 'current';

/** In a lower window the keys would lie below its edge. */
const LEAST_HEIGHT_FOR_LARGE = 680;

/** How many there are at the other broker, and what they have cost. */
export function IncomingPortfolioTransferInstrumentDetailsScreenContent({ ticker, navigation }: ScreenProps<{ ticker: string }>) {
  useIncomingPortfolioTransferSetFocusedScreen();
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  const description = useExtendedInstrumentDescription(instrument);
  const today = useInstrumentPrice(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatQuantity = useInstrumentQuantityWithUnitsFormatter(instrument);
  const formatValue = useAccountCurrencyFormatter('precision-2');

  const [known] = useState(() => getIncomingTransferInstrument(ticker));
  const [quantity, setQuantity] = useState(known?.quantity);
  const knownPrice = known?.countsFromToday ? undefined : known?.price;
  const [price, setPrice] = useState(knownPrice);
  const [option, setOption] = useState<PriceOption>(knownPrice === undefined ? 'current' : 'specify');
  /** The keys type one of the two at a time. */
  const [isTypingPrice, setIsTypingPrice] = useState(false);
  const input = useRef<AmountInputHandle>(null);
  const hasNumpad = useShouldUseCustomKeyboard();
  const isLow = useContainerDimensions().height < LEAST_HEIGHT_FOR_LARGE;
  const { numpadInput, replaceWithNextDigit, isReplaced } = useNumpadInput(input);
  useValueDidUpdate(isTypingPrice, replaceWithNextDigit);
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

  const noteSaved = useAskBeforeLosing(() => !isTypingPrice && (quantity !== known?.quantity || price !== knownPrice));
  const close = () => {
    noteSaved();
    // With the search, if it was found there.
    navigation?.close();
  };
  const returnToQuantity = useEventCallback(() => {
    if (!price) setOption('current');
    setIsTypingPrice(false);
  });
  // The price looks like a page of its own.
  useEffect(() => {
    if (!isTypingPrice) return;
    return navigation?.addBackHandler(({ abort }) => {
      abort();
      returnToQuantity();
    });
  }, [isTypingPrice, navigation, returnToQuantity]);

  const save = useOneAtATime(async () => {
    if (isTypingPrice) return returnToQuantity();
    if (!quantity) return;
    const paid = option === 'specify' ? price : today && round(today, instrument?.digitsPrecision ?? 2);
    if (option === 'specify' && paid !== undefined && !(await holdWhile(validate(paid)))) return;
    setInstrument({ ticker, quantity, ...(paid !== undefined && { price: paid }), ...(option === 'current' && { countsFromToday: true }) });
    close();
  });
  const remove = () => {
    removeInstrument(ticker);
    close();
  };

  const isPriceKnown = option === 'specify' && price !== undefined;
  return (
    <CoreView flex={1}>
      <CoreScrollView contentContainerStyle={{ flexGrow: 1 }}>
        <CoreView
          flexDirection={isLow ? 'row' : 'column'}
          alignItems="center"
          justifyContent="center"
          gap={isLow ? 12 : 6}
          paddingHorizontal={DefaultScrollViewPadding}
        >
          <InstrumentAvatar ticker={ticker} size={isLow ? 36 : 50} />
          <CoreView flexShrink={1} alignItems={isLow ? 'flex-start' : 'center'} gap={isLow ? 2 : 6}>
            <CoreText.ContentTitle plain textAlign={isLow ? 'left' : 'center'} lineHeight="compact" numberOfLines={2}>
              {instrument?.fullName ?? ticker}
            </CoreText.ContentTitle>
            <CoreText.Caption plain color="text2" numberOfLines={1}>
              {description}
            </CoreText.Caption>
          </CoreView>
        </CoreView>
        <CoreView
          flexGrow={1}
          alignItems="center"
          justifyContent="center"
          gap={isLow ? 6 : 12}
          paddingHorizontal={DefaultScrollViewPadding}
          paddingVertical={10}
        >
          <CoreText.DescriptionLight color="text2">
            {translate(isTypingPrice ? 'portfolio-transfer.incoming.holding.price' : 'portfolio-transfer.incoming.holding.quantity')}
          </CoreText.DescriptionLight>
          <AmountInput
            key={isTypingPrice ? 'price' : 'quantity'}
            ref={input}
            editable={!hasNumpad}
            isReplaced={isReplaced}
            autoFocus={!hasNumpad}
            fontSize={isLow ? 48 : 70}
            placeholder="0"
            placeholderTextColor="altIcon"
            value={isTypingPrice ? price : quantity}
            onChange={isTypingPrice ? setPrice : setQuantity}
            currency={isTypingPrice ? instrument?.currency : undefined}
            valueWhenEmptyOnBlur="none"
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
              <CoreText.DescriptionRegular monospacedDigits color="text2">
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
      </CoreScrollView>
      {hasNumpad && <AmountNumpad inputRef={numpadInput} />}
      <BottomActions
        horizontal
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
