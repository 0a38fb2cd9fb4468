/*
 * Breaks an order on the CFD ticket down into rows: price, quantity, spread, leverage, margin,
 * value, overnight interest and contract end. The main component reads the ticket's store along
 * with instrument and account facts, and hands each row finished text. A figure that isn't known
 * yet goes to its row as undefined, not as zero. Some keys can be pressed, which logs an event and
 * opens an explanation. Nothing here changes the order.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useAccountCurrencyFormatterWithBgnEurConversion, useAmountWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { settings } from '@/core/util/buildSettings';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { capitalise } from '@/core/util/text';
import { getInstrumentLeverage, getTranslationKeyByQuantityType } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useContractEnd } from '@/features/instruments/useContractEnd';
import { useIsProCfdAccount } from '@/features/trading/cfdAccountInfo';
import { convertInstrumentCurrencyToWalletCurrency } from '@/features/wallets/wallets';
import { useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';
import { useCfdTradeQuantityFractionDigits } from '../quantity/cfdTradeQuantities';
import { useCfdTradeInstrument, useInstrumentPriceForTradingDirection } from '../ticket/cfdTradeHooks';
import {
  getCfdTradeInstrumentQuantityType,
  useCfdTradeDirection,
  useCfdTradeIsValueOrder,
  useCfdTradeKnownQuantity,
  useCfdTradeLimitStopPrice,
  useCfdTradeMarginSwapData,
  useCfdTradeOrderValue,
  useCfdTradeSpread,
} from '../ticket/cfdTradeStore';
import { cfdOrderDetailsFlyout } from './cfdOrderDetailsFlyout';
import { getFormattedOvernightInterest } from './getFormattedOvernightInterest';
import { CfdOrderInfoFlyoutContentLayout, CfdOrderInfoFlyoutItem } from './orderInfo';

/** Of a key: says what the figure is. */
const explain = (event: string, title: string, text: string) => () => {
  // Runs on the press, not during render, because `explain` returns a handler. The title and text
  // were already translated when the row was rendered.
  AmplitudeLogger.logEvent(event);
  void infoFlyout.open({ title, text });
};

/**
 * A hook, unlike `explain`, because it fetches `translate` itself. Call it at the top of a
 * component; the function it returns can then run at any time, and looks up its texts when
 * pressed.
 */
function useOvernightInterestExplanation() {
  const translate = useTranslate();
  return () => {
    AmplitudeLogger.logEvent('cfd-overnight-interest-flyout-shown');
    void informationFlyout.open({
      title: translate('UIControls.swap'),
      message: translate('overnight-interest.description'),
      isButtonDocked: true,
      buttonType: 'secondary',
      button: translate('UIControls.learnMore'),
      onButtonPress() {
        AmplitudeLogger.logEvent('cfd-overnight-interest-learn-more-tapped');
        void openUrlInBrowser(settings.overnightInterestArticleUrl);
      },
    });
  };
}

/** One amount is what the customer entered; the other one follows the price. */
const estimate = (isEstimate: boolean, amount: number, text: string) => (isEstimate && amount > 0 ? `~${text}` : text);

/**
 * A component of its own because its hooks need a direction and can't be called conditionally in
 * the parent. The parent mounts it once the direction is known.
 */
function PriceItem({ direction }: { direction: 'buy' | 'sell' }) {
  const translate = useTranslate();
  const instrument = useCfdTradeInstrument();
  const limitStopPrice = useCfdTradeLimitStopPrice();
  // Nothing is followed while the order has a price of its own.
  const now = useInstrumentPriceForTradingDirection(limitStopPrice ? undefined : instrument, direction);
  const format = useInstrumentPriceFormatter(instrument);
  // `||` and not `??`, to match the test above: a limit or stop price of 0 counts as none, so the
  // market price is followed and shown. With 12.5 set and the market at 13, the row shows 12.5;
  // with neither price it has no text.
  const price = limitStopPrice || now;
  return (
    <CfdOrderInfoFlyoutItem
      keyText={translate(`UIControls.${direction}Price`)}
      valueText={price ? format(price) : undefined}
      testID={`cfd-order-details-flyout-price-${direction}`}
    />
  );
}

/**
 * All hooks run before the return, also while the instrument or direction is still missing. An
 * early return among them would change their order between renders, which React doesn't allow.
 */
export function CfdOrderDetailsFlyoutContent() {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const instrument = useCfdTradeInstrument();
  const currency = useAccountCurrencyCode();
  const direction = useCfdTradeDirection();
  // Decides which amount gets the "~". For an order of 2 units worth 350, false gives a plain 2
  // and marks the 350; true marks the 2 instead. Until the store knows, it counts as a quantity
  // order. An amount of 0 is never marked.
  const isValueOrder = useCfdTradeIsValueOrder() ?? false;
  const quantity = useCfdTradeKnownQuantity();
  const orderValue = useCfdTradeOrderValue();
  const spread = useCfdTradeSpread();
  // Feeds two rows, margin and overnight interest. The interest row needs this object as well as
  // the converted amount, because the daily rate comes from here.
  const costs = useCfdTradeMarginSwapData();
  // Value and currency belong together: the row below takes both from this result. Pairing
  // `interest.value` with `currency` could label a converted amount with the wrong currency.
  const interest = useAmountWithBgnEurConversion({ value: costs?.swap, currency });
  // Undefined means not known yet, and is kept apart from false: the leverage row then stays
  // without a figure instead of showing the one for an account that isn't pro.
  const isPro = useIsProCfdAccount(useAccountTradingType() === 'CFD');
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  // Quantities get a range of decimals that comes from the ticket, whereas amounts of money share
  // the fixed precision above.
  const { minimumFractionDigits, maximumFractionDigits } = useCfdTradeQuantityFractionDigits();
  const formatQuantity = useNumberFormatter('range-precision', minimumFractionDigits, maximumFractionDigits);
  const contractEnd = useContractEnd(instrument);
  const explainInterest = useOvernightInterestExplanation();
  // The instrument's currency is mapped to a wallet currency before comparing, as the raw codes
  // could differ where the wallet currency is the same. Without an instrument this is undefined,
  // and the fee isn't mentioned.
  const isConverted = instrument && convertInstrumentCurrencyToWalletCurrency(instrument.currency) !== currency;
  // An array, so that the space comes from `join` and appears just when there are two sentences.
  const finePrint = [
    translate('cfd-order-details-flyout.figures-are-estimates'),
    ...(isConverted ? [translate('cfd-order-details-flyout.fx-fee')] : []),
  ];
  // Quantity, spread, margin, value and interest are compared with undefined, so a real 0 is still
  // shown as a figure. Testing them for truth would blank an order without spread. Price differs:
  // there 0 means there is none.
  return (
    <CfdOrderInfoFlyoutContentLayout footerFinePrint={finePrint.join(' ')} onClosePress={cfdOrderDetailsFlyout.closeAll}>
      {direction && <PriceItem direction={direction} />}
      <CfdOrderInfoFlyoutItem
        keyText={capitalise(translate(getTranslationKeyByQuantityType(instrument && getCfdTradeInstrumentQuantityType(instrument), false)))}
        valueText={quantity === undefined ? undefined : estimate(isValueOrder, quantity, formatQuantity(quantity))}
        testID="cfd-order-details-flyout-quantity"
      />
      <CfdOrderInfoFlyoutItem
        keyText={translate('label.opening-spread')}
        valueText={spread === undefined ? undefined : format(spread)}
        onKeyAreaPress={explain(
          'cfd-opening-spread-flyout-shown',
          translate('label.opening-spread'),
          translate('cfd-order-details-flyout.opening-spread-description'),
        )}
        testID="cfd-order-details-flyout-opening-spread"
      />
      {instrument && (
        <CfdOrderInfoFlyoutItem
          keyText={translate('InstrumentInfo.leverage')}
          valueText={isPro === undefined ? undefined : getInstrumentLeverage(instrument, isPro)}
          testID="cfd-order-details-flyout-leverage"
        />
      )}
      <CfdOrderInfoFlyoutItem
        keyText={translate('UIControls.investedAmount')}
        valueText={costs?.margin === undefined ? undefined : format(costs.margin)}
        onKeyAreaPress={explain('cfd-margin-flyout-shown', translate('UIControls.investedAmount'), translate('margin.description'))}
        testID="cfd-order-details-flyout-margin"
      />
      <CfdOrderInfoFlyoutItem
        keyText={translate('UIControls.value')}
        valueText={orderValue === undefined ? undefined : estimate(!isValueOrder, orderValue, format(orderValue))}
        onKeyAreaPress={explain(
          'cfd-value-flyout-shown',
          translate('UIControls.value'),
          translate('cfd-order-details-flyout.value-description'),
        )}
        testID="cfd-order-details-flyout-value"
      />
      <CfdOrderInfoFlyoutItem
        keyText={translate('UIControls.swap')}
        valueText={
          costs && interest.value !== undefined
            ? getFormattedOvernightInterest({
                interest: interest.value,
                dailyRate: costs.swapDailyRate,
                fixedPrecision: 2,
                currency: interest.currency,
                translationLanguageCode: languageCode,
              })
            : undefined
        }
        onKeyAreaPress={explainInterest}
        testID="cfd-order-details-flyout-swap"
      />
      {contractEnd && <CfdOrderInfoFlyoutItem keyText={translate('instrument.details.cfd.contract-end')} valueText={contractEnd} />}
    </CfdOrderInfoFlyoutContentLayout>
  );
}
