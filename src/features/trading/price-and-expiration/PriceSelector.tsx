import { useCallback, useRef } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { HorizontalStepper } from '@/core/ui/components/HorizontalStepper';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { AmountInput } from '@/core/ui/inputs/AmountInput';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { getNextTick, roundQuantity } from '@/core/util/quantities';
import { round } from '@/core/util/rounding';
import { PriceRuler } from './PriceRuler';

type Props = {
  /** Where the market stands. */
  basePrice: number;
  precision: number;
  /** Nothing until the customer has chosen one. */
  selectedPrice: number | undefined;
  onPriceChange: (price: number) => void;
  onSubmit?: () => void;
  label: string;
  formatPrice: (price: number) => string;
  currency?: string;
  parentScrollViewRef?: ScrollViewRef;
  testID?: string;
};

/** Of the price, between two lines of the ruler. */
const TICK_SHARE = 0.005;

/** A price to type, to step to or to draw under the needle. It starts at the market's. */
export function PriceSelector({
  basePrice,
  precision,
  selectedPrice,
  onPriceChange,
  onSubmit,
  label,
  formatPrice,
  currency,
  parentScrollViewRef,
  testID,
}: Props) {
  const translate = useTranslate();
  const format = useNumberFormatter('max-precision', precision);
  // It stays while prices move: lines that jump can't be aimed at.
  const marketTick = useRef(0);
  const getTick = (from: number) => (from > 0 ? roundQuantity(from * TICK_SHARE, precision, 'iterate') : 0);
  marketTick.current ||= getTick(basePrice);
  const change = useCallback(
    (price: number) => onPriceChange(Math.max(10 ** -precision, round(price, precision))),
    [onPriceChange, precision],
  );
  const price = selectedPrice || basePrice;
  const tick = marketTick.current || getTick(price);
  return (
    <CoreView role="group" gap={12} testID={testID}>
      <CoreRow justifyContent="space-between" gap={12}>
        <CoreView flexShrink={1} alignItems="flex-start">
          <CoreText.FinePrint color="text2" lineHeight="compact">
            {label}
          </CoreText.FinePrint>
          <AmountInput
            aria-label={label}
            value={selectedPrice || undefined}
            onChange={(next) => onPriceChange(next ?? 0)}
            onSubmit={onSubmit}
            placeholder={translate('trade.price.not-set')}
            currency={selectedPrice ? currency : undefined}
            fontSize={20}
            fontWeight={600}
            height={30}
            minimumFractionDigits={precision}
            maximumFractionDigits={precision}
            maximumIntegerDigits={9}
            valueWhenEmptyOnBlur="none"
            controlledWhileFocused
            parentScrollViewRef={parentScrollViewRef}
          />
        </CoreView>
        {tick > 0 && <HorizontalStepper delta={tick} onStepperChange={(difference) => change(getNextTick(price, difference, tick))} />}
      </CoreRow>
      {marketTick.current > 0 && (
        <PriceRuler
          aria-label={label}
          aria-valuetext={formatPrice(price)}
          price={price}
          isSet={!!selectedPrice}
          tick={tick}
          format={format}
          onChange={change}
          mark={{ price: basePrice, text: translate('trade.now', { price: formatPrice(basePrice) }) }}
        />
      )}
    </CoreView>
  );
}
