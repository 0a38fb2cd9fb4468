/*
 * Picks the one line shown under the amount: the position held, a minimum, a maximum, or the free
 * funds with the margin. The first three are links that write the limit into the ticket through
 * the same setters as typing, so costs are asked for again after a press. The funds line leads to
 * a deposit instead. Everything is read from the ticket and account stores; the only prop is the
 * shake handle, which is attached just while the funds line is up.
 */
import type { Ref } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useConvertingFormatter } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Shakeable, type ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { Loader } from '@/core/ui/Loader';
import { useColors } from '@/core/ui/theme';
import { getMaxOpenQuantity, getMaxOpenValue } from '@/core/util/quantities';
import { round } from '@/core/util/rounding';
import { useStartDepositFlow } from '@/features/deposits/startDepositFlow';
import { getTradeSuggestedDepositAmount } from '@/features/trading/equityTradeSelectors';
import { getAssetTradeAccountFundsPortion } from '@/features/trading/TradeDepositButton';
import { useTradingCurrency } from '@/features/trading/tradingCurrency';
import { useCfdFreeFunds } from '@/store/account/cash';
import { useAccountType } from '@/store/customer/customer';
import { useCfdTradeExistingPositionValue, useCfdTradeInstrumentSettings } from '../ticket/cfdTradeHooks';
import {
  useCfdTradeDirection,
  useCfdTradeExistingPositionQuantity,
  useCfdTradeIsBelowMinLimit,
  useCfdTradeIsClosingPosition,
  useCfdTradeIsMaxLimitExceeded,
  useCfdTradeIsReducingPosition,
  useCfdTradeIsValueOrder,
  useCfdTradeMargin,
  useCfdTradeOrderValue,
  useCfdTradeQuantity,
  useCfdTradeSetIsValueOrder,
} from '../ticket/cfdTradeStore';
import {
  useCfdTradeSetQuantityWithDebouncedAdditionalInfoFetch,
  useCfdTradeSetValueAndQuantityWithDebouncedAdditionalInfoFetch,
  useCfdTradeSetValueWithDebouncedAdditionalInfoFetch,
} from './cfdTradeAmounts';
import { useCfdTradeQuantityFractionDigits } from './cfdTradeQuantities';

type LimitProps = {
  limit: 'max' | 'min' | 'held';
  value: number;
  quantity: number;
  isError: boolean;
  /**
   * The two prefills also switch the ticket to the measure they are named after.
   * 'snap-to-max-value' enters both amounts and leaves the measure alone.
   */
  action: 'prefill-value' | 'prefill-quantity' | 'snap-to-max-value';
};

/** A limit, which a press enters. */
function LimitInfoRow({ limit, value, quantity, isError, action }: LimitProps) {
  const translate = useTranslate();
  // The fallback only picks a wording while no direction is set; it does not touch the ticket.
  const direction = useCfdTradeDirection() ?? 'buy';
  const formatValue = useConvertingFormatter(useTradingCurrency(), 'precision-2', []);
  const { minimumFractionDigits, maximumFractionDigits } = useCfdTradeQuantityFractionDigits();
  const formatQuantity = useNumberFormatter('range-precision', minimumFractionDigits, maximumFractionDigits);
  // Follows the present measure, not `action`. A maximum seen in a value order reads as money, yet
  // a press on it switches to a quantity order and enters the quantity.
  const amount = useCfdTradeIsValueOrder() ? formatValue(value) : formatQuantity(quantity);
  const setIsValueOrder = useCfdTradeSetIsValueOrder();
  const setValue = useCfdTradeSetValueWithDebouncedAdditionalInfoFetch();
  const setQuantity = useCfdTradeSetQuantityWithDebouncedAdditionalInfoFetch();
  const setBoth = useCfdTradeSetValueAndQuantityWithDebouncedAdditionalInfoFetch();
  const press = () => {
    // Returns early, since this action must not go through the measure switch below.
    if (action === 'snap-to-max-value') return setBoth({ orderValue: value, quantity }, { shouldSnapToMaxValue: true });
    // The measure is set before the amount, so the amount is entered into a ticket that is already
    // in that measure.
    setIsValueOrder(action === 'prefill-value');
    if (action === 'prefill-value') setValue(value);
    else setQuantity(quantity);
  };
  return (
    <CoreText.FinePrint
      monospacedDigits
      lineHeight="compact"
      textAlign="center"
      color={isError ? 'negative' : 'text2'}
      linkColor={isError ? 'negative' : 'text2'}
      onLinkPress={press}
      testID={`limit-${action}`}
    >
      {`${translate(limit === 'held' ? 'cfd-trade.you-hold' : `cfd-trade.${limit}-you-can-trade.${direction}`)} <a>${amount}</a>`}
    </CoreText.FinePrint>
  );
}

function ClosePositionRow() {
  const isValueOrder = useCfdTradeIsValueOrder();
  const orderValue = useCfdTradeOrderValue() ?? 0;
  const quantity = useCfdTradeQuantity() ?? 0;
  // The sign is dropped because entered amounts are compared by size, and no position counts as 0.
  // Rounding here and in the comparison below keeps fractions of a cent from raising an error:
  // 100.004 against 100 compares as 100 with 100.
  const value = round(Math.abs(useCfdTradeExistingPositionValue() ?? 0), 2);
  const whole = Math.abs(useCfdTradeExistingPositionQuantity() ?? 0);
  // While the order closes the position, the row shows the order's own value, so that it agrees
  // with the field. The error compares in the measure being typed, and holding exactly as much as
  // is ordered is no error.
  return (
    <LimitInfoRow
      // More can be traded: the rest opens the other way.
      limit="held"
      value={useCfdTradeIsClosingPosition() ? orderValue : value}
      quantity={whole}
      isError={isValueOrder ? round(orderValue, 2) > value : quantity > whole}
      action="snap-to-max-value"
    />
  );
}

/** The free money and what the order takes of it as security. */
function FundsRow() {
  const translate = useTranslate();
  const { negative, text2 } = useColors();
  const currency = useTradingCurrency();
  const format = useConvertingFormatter(currency, 'precision-2', []);
  const freeFunds = useCfdFreeFunds();
  const knownMargin = useCfdTradeMargin();
  // Two forms of the margin: the unknown one is shown as a dash, while the colour and the deposit
  // count it as 0.
  const margin = knownMargin ?? 0;
  const isLive = useAccountType() === 'LIVE';
  const { start, isLoading } = useStartDepositFlow();
  const deposit = () => {
    // The loader replaces only the currency icon, and the amount can still be pressed, so a second
    // press during loading has to be stopped here.
    if (isLoading) return;
    AmplitudeLogger.logEvent('trade-deposit-button-tap', {
      accountFundsPortion: getAssetTradeAccountFundsPortion({ freeFunds, orderValue: margin }),
      isAccountFundsZero: !freeFunds,
      currency,
      sourceUI: 'trade',
    });
    // The margin stands in for the order's cost, as that is what the order takes from the free
    // funds.
    return start({ sourceUI: 'trade', amount: getTradeSuggestedDepositAmount(undefined, { orderCost: margin, freeFunds }), currency });
  };
  // Unknown funds stay neutral. With funds of 100, a margin of 100 is neutral too and 100.01 turns
  // the amount negative.
  const color = freeFunds !== undefined && margin > freeFunds ? negative : text2;
  const funds = freeFunds === undefined ? '–' : format(freeFunds);
  // Only a LIVE account can deposit from here: for others the icon has no press handler and the
  // amount has no link tag, so the handler passed to the text has nothing to act on.
  return (
    <CoreRow justifyContent="center" flexWrap="wrap" gap={6} testID="funds-row">
      {isLoading ? (
        <Loader flex="unset" indicatorSize="small" />
      ) : (
        currency && (
          <CoreView onPress={isLive ? deposit : undefined} aria-label={translate('cfd-trade.deposit')} hitSlop={12}>
            <CurrencyAvatar currencyCode={currency} size={16} squareImage />
          </CoreView>
        )
      )}
      <CoreText.FinePrint monospacedDigits lineHeight="compact" color={color} linkColor={color} onLinkPress={deposit} testID="free-funds">
        {isLive ? `<a>${funds}</a>` : funds}
      </CoreText.FinePrint>
      <CoreText.FinePrint lineHeight="compact" color="text1" aria-hidden>
        •
      </CoreText.FinePrint>
      <CoreText.FinePrint monospacedDigits lineHeight="compact" color="text2" testID="margin">
        {`${translate('PositionDetailsViewController.margin')} ${knownMargin === undefined ? '–' : format(knownMargin)}`}
      </CoreText.FinePrint>
    </CoreRow>
  );
}

/** What limits the amount just now. */
export function CfdTradeTertiaryInfoRow({ shakableRef }: { shakableRef?: Ref<ShakeableHandle> }) {
  const direction = useCfdTradeDirection();
  const settings = useCfdTradeInstrumentSettings();
  const isReducing = useCfdTradeIsReducingPosition();
  // Unknown funds count as unlimited and an unknown margin as 0, so missing data does not hide the
  // maximum.
  const isFunded = (useCfdFreeFunds() ?? Infinity) >= (useCfdTradeMargin() ?? 0);
  const isBelow = useCfdTradeIsBelowMinLimit(settings && { minTradeQuantity: settings.minTrade, minTradeValue: settings.minTradeValue });
  const most = settings &&
    direction && { maxOpenValue: getMaxOpenValue(settings, direction), maxOpenQuantity: getMaxOpenQuantity(settings, direction) };
  const isAbove = useCfdTradeIsMaxLimitExceeded(most);
  // The order of these checks is the priority: reducing a position outranks both limits, and the
  // minimum outranks the maximum. They come after the hooks, which must run on each render.
  if (isReducing) return <ClosePositionRow />;
  if (settings && isBelow) {
    return <LimitInfoRow limit="min" value={settings.minTradeValue} quantity={settings.minTrade} isError action="prefill-value" />;
  }
  // When an order is above the maximum and the funds fall short as well, this is skipped and the
  // funds line shows the shortage instead.
  if (most && isAbove && isFunded) {
    return <LimitInfoRow limit="max" value={most.maxOpenValue} quantity={most.maxOpenQuantity} isError action="prefill-quantity" />;
  }
  return (
    <Shakeable ref={shakableRef}>
      <FundsRow />
    </Shakeable>
  );
}
