/*
 * Draws the line under the amount, which shows one of three things: the minimum when the amount is
 * too small, the quantity available for a sale, or the amount converted into the other measure.
 * The cases are tried in that order and the first that applies is drawn. A tap writes to the trade
 * store, either a corrected amount or the other measure, and the line is then drawn anew from what
 * the store holds. Beside it an icon opens the details of locked quantities where there are some
 * to show.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { useInstrumentQuantityWithShortNameFormatter } from '@/features/instruments/instrumentFormatters';
import { useEquityPositionLockedQuantityForInstrument } from '@/store/account/positions';
import { getShouldDisplayAssetTradeOrderLockedQuantities, instrumentLockedQuantitiesFlyout } from '../locked-quantities/lockedQuantities';
import { canBeValueOrder } from './cryptoTicket';
import { useCryptoTradeLimits } from './cryptoTradeHooks';
import {
  setCryptoTradeEverything,
  setCryptoTradeIsValueOrder,
  setCryptoTradeQuantity,
  setCryptoTradeValue,
  useCryptoTradeDirection,
  useCryptoTradeInstrument,
  useCryptoTradeIsEverything,
  useCryptoTradeIsValueOrder,
  useCryptoTradeOrderCurrency,
  useCryptoTradeOrderType,
  useCryptoTradeQuantity,
  useCryptoTradeValue,
} from './cryptoTradeStore';

type InfoProps = { label?: string; amount: ReactNode; isUnderlined?: boolean; color?: ColorCode; onPress?: () => void };

function Info({ label, amount, isUnderlined = false, color, onPress }: InfoProps) {
  const { text2 } = useColors();
  // Label and amount share one style, so they stay on the same line height and color. Digits of
  // equal width keep the text from jittering while prices move.
  const text = { lineHeight: 'compact', numberOfLines: 1, monospacedDigits: true, color: color ?? text2 } as const;
  return (
    <CoreRow gap={5} minHeight={44} flexShrink={1} onPress={onPress} testID="info-component">
      {label && <CoreText.DescriptionStrong {...text}>{label}</CoreText.DescriptionStrong>}
      <CoreText.DescriptionStrong {...text} flexShrink={1} style={isUnderlined && { textDecorationLine: 'underline' }}>
        {amount}
      </CoreText.DescriptionStrong>
    </CoreRow>
  );
}

/** What the amount comes to in the other measure; or what is wrong with it, and the amount that is right. */
function InfoContent() {
  const translate = useTranslate();
  const { negative } = useColors();
  const direction = useCryptoTradeDirection();
  const isValueOrder = useCryptoTradeIsValueOrder() ?? false;
  const orderType = useCryptoTradeOrderType() ?? 'MARKET';
  const isEverything = useCryptoTradeIsEverything();
  const entered = { value: useCryptoTradeValue(), quantity: useCryptoTradeQuantity() };
  const amount = (isValueOrder ? entered.value : entered.quantity) ?? 0;
  // With nothing entered both measures are set to 0. The line then shows a plain zero, whatever
  // the store still holds for the other measure.
  const { value, quantity } = amount ? entered : { value: 0, quantity: 0 };
  const limits = useCryptoTradeLimits();
  const formatMoney = useCurrencyFormatter('precision-2', useCryptoTradeOrderCurrency());
  const formatQuantity = useInstrumentQuantityWithShortNameFormatter(useCryptoTradeInstrument());

  // The minimum value depends on the side, the minimum quantity does not. While the limits are
  // unknown both bounds are undefined, and the checks below let the amount pass.
  const least = isValueOrder ? limits.value?.[direction === 'sell' ? 'minSell' : 'minBuy'] : limits.quantity?.minTrade;
  const most = isValueOrder ? limits.value?.maxSell : limits.quantity?.maxSell;
  // The last crumb may be sold.
  const missed = amount && !isEverything && least !== undefined && amount < least ? least : undefined;
  // Remembers the last minimum that was taken by a tap. It is a ref, since changing it needs no
  // new render.
  const taken = useRef<number>(undefined);
  const take = (amountTaken: number) => {
    taken.current = amountTaken;
    (isValueOrder ? setCryptoTradeValue : setCryptoTradeQuantity)(amountTaken);
  };
  // Where the price falls, the least takes more coins: who took it has it still.
  useEffect(() => {
    // Runs after each render, but acts only while the amount is still the one that was taken. Say
    // 0.5 was taken and the minimum rises to 0.6: the amount equals the ref, so 0.6 is taken
    // instead. A typed 0.55 is left alone and gets the hint. Once 0.6 is in the store nothing is
    // missed and the effect rests.
    if (missed !== undefined && amount === taken.current) take(missed);
  });
  if (missed !== undefined) {
    const takeLeast = () => {
      AmplitudeLogger.logEvent('trade-secondary-info-minimum-amount-tap', { type: isValueOrder ? 'value' : 'quantity' });
      take(missed);
    };
    return (
      <Info
        label={translate(isValueOrder ? 'trade.min-amount' : 'trade.min-quantity')}
        amount={(isValueOrder ? formatMoney : formatQuantity)(missed)}
        isUnderlined
        onPress={takeLeast}
      />
    );
  }

  const other = isValueOrder ? quantity : value;
  // Selling everything is exempt, so a maximum that moves a little after the tap does not turn the
  // line red.
  const isOverMaxSell = !isEverything && most !== undefined && amount > most;
  // A sale with no converted amount, be it empty or not yet known, shows what can be sold, and so
  // does one that asks for too much, then in the negative color.
  if (direction === 'sell' && (!other || isOverMaxSell)) {
    if (!limits.quantity) return null;
    const { maxSell } = limits.quantity;
    // The available amount is a number of coins, so the ticket is switched to quantity before it
    // is set.
    const takeAll = () => {
      AmplitudeLogger.logEvent('trade-secondary-info-available-tap', { isOverMaxSell });
      setCryptoTradeIsValueOrder(false);
      setCryptoTradeEverything(maxSell);
    };
    return (
      <Info
        label={translate('label.available-colon')}
        amount={formatQuantity(maxSell)}
        isUnderlined
        color={isOverMaxSell ? negative : undefined}
        onPress={takeAll}
      />
    );
  }

  // An amount is there but its conversion is not, so there is nothing to show yet.
  if (quantity === undefined || value === undefined) return null;
  // Going from value to quantity is open to each order type; the way back only to those that can
  // be value orders.
  const canSwitch = isValueOrder || canBeValueOrder({ orderType });
  const switchMeasure = () => {
    AmplitudeLogger.logEvent('invest-mode-changed', { investMode: isValueOrder ? 'quantity' : 'value', sourceUI: 'secondary-info' });
    setCryptoTradeIsValueOrder(!isValueOrder);
  };
  // The tilde marks a converted figure as approximate. It is dropped for zero, and for a value
  // order that sells everything, where the quantity is the exact side.
  return (
    <CoreRow gap={6} flexShrink={1}>
      <Info
        amount={`${quantity && value && !(isValueOrder && isEverything) ? '~' : ''}${isValueOrder ? formatQuantity(quantity) : formatMoney(value)}`}
        onPress={canSwitch ? switchMeasure : undefined}
      />
      {canSwitch && <Icon name="32-switch-order-type" size={12} color="altIcon" />}
    </CoreRow>
  );
}

/** Why less can be sold than is held. */
function LockedQuantitiesIcon() {
  const translate = useTranslate();
  const instrument = useCryptoTradeInstrument();
  const direction = useCryptoTradeDirection();
  const locked = useEquityPositionLockedQuantityForInstrument(instrument);
  const opener = instrumentLockedQuantitiesFlyout.useOpen(() => ({ ticker: instrument?.ticker ?? '' }));
  if (!getShouldDisplayAssetTradeOrderLockedQuantities(locked, direction)) return null;
  return (
    <CoreView
      width={32}
      height={32}
      margin={-8}
      alignItems="center"
      justifyContent="center"
      onPress={opener}
      aria-label={translate('locked-quantities.title')}
      testID="locked-quantities-info"
    >
      <Icon name="info-small" size={16} color="altIcon" />
    </CoreView>
  );
}

/**
 * The fixed minimum height keeps the layout from jumping when the content draws nothing.
 */
export const CryptoTradeScreenSecondaryInfo = () => (
  <CoreRow justifyContent="center" gap={7} maxWidth="100%" minHeight={44}>
    <InfoContent />
    <LockedQuantitiesIcon />
  </CoreRow>
);
