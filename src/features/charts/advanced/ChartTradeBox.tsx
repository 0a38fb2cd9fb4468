import { useState } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useExecuteOnInterval } from '@/core/layout/useExecuteOnInterval';
import type { Cash } from '@/core/schemas/accountSummaries';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getQuote, useInstrumentQuote, usePricesAreOldSince } from '@/core/socket/quotes';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { showAlert } from '@/core/ui/components/alerts';
import { StepperButton } from '@/core/ui/components/HorizontalStepper';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText, useIsTextLarge } from '@/core/ui/fontScale';
import { AmountInput } from '@/core/ui/inputs/AmountInput';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { useCustomerFact } from '@/core/util/customerFacts';
import { useBusy, useDebouncedValue, useIsMounted } from '@/core/util/hooks';
import { getNextTick, roundQuantity } from '@/core/util/quantities';
import { ok } from '@/core/util/result';
import { leastNonzeroNumberWithPrecision, round } from '@/core/util/rounding';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { getTradingDirectionFromNumber } from '@/core/util/tradingDirection';
import {
  type CfdQuantityInfo,
  useGetCfdInstrumentSettings,
  useGetTradingAdditionalInfoForQuantity,
} from '@/features/cfd-trading/cfdInstrumentEndpoints';
import { createHeadlessMarketQuantityOrder, useIsCfdOrderUnderWay } from '@/features/cfd-trading/createHeadlessMarketQuantityOrder';
import { getMarginLevelAfter } from '@/features/cfd-trading/marginLevel';
import { MarginWarning } from '@/features/cfd-trading/MarginWarning';
import { CfdMarginLevels } from '@/features/cfd-trading/useCfdMarginHealth';
import type { ExchangesRoot } from '@/features/instruments/exchangesSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import {
  useInstrumentPriceFormatter,
  useInstrumentQuantityFormatter,
  useInstrumentQuantityWithUnitsFormatter,
} from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { marketClosedFlyout } from '@/features/instruments/marketClosedFlyout';
import { selectIsMarketKnownToBeClosed } from '@/features/instruments/marketStatus';
import { PriceButton } from '@/features/instruments/PriceButton';
import { useInstrumentTradingRestrictedStatus } from '@/features/trading/instrumentTradingRestriction';
import { dismissKeyboard } from '@/platform/keyboard';
import { getTotalQuantity } from '@/store/account/accountFigures';
import { getAccountCash, useCash } from '@/store/account/cash';
import { getPositions } from '@/store/account/positions';
import { useShouldHideTradingButtonsForInstrument } from '../shouldHideTradingButtons';

const HEIGHT = 46;
const MAX_WIDTH = 500;
const COSTS_INTERVAL = 10 * Time.SECOND;

/** Buys and sells at the market with one press. Only a CFD account has it, for what it may trade. */
export function ChartTradeBox({ ticker }: { ticker: string | undefined }) {
  const instrument = useInstrument(ticker ?? '');
  const isHidden = useShouldHideTradingButtonsForInstrument(instrument);
  const accountId = useCustomerFact('accountId');
  const isCfdAccount = useCustomerFact('tradingType') === 'CFD';
  if (!instrument || isHidden || !isCfdAccount) return null;
  // A quantity is meant for one instrument in one account.
  return <TradeBox key={`${accountId} ${ticker}`} instrument={instrument} />;
}

export const getCostsPayload = (instrumentCode: string, quantity: number) => ({ query: { instrumentCode, positionId: '', quantity } });

/** What an order of that quantity binds and costs, while it is known. */
function useCosts(ticker: string, quantity: number): CfdQuantityInfo | undefined {
  const asked = useDebouncedValue(quantity, 250);
  const { data, isLoading, refresh } = useGetTradingAdditionalInfoForQuantity(asked > 0 ? getCostsPayload(ticker, asked) : null);
  useExecuteOnInterval(COSTS_INTERVAL, () => void (isLoading || refresh()));
  return asked === quantity && data ? data : undefined;
}

/** What an order makes of the account's margin health. */
function getLevelAfter(direction: TradingDirection, costs: CfdQuantityInfo | undefined, cash: Cash | undefined): number | undefined {
  const margin = costs?.[`${direction}Margin`];
  if (!costs || margin === undefined || cash?.margin == null) return undefined;
  return getMarginLevelAfter({ total: cash.total, margin: cash.margin }, { margin, spread: costs.spread });
}

/** Why nothing can be traded, as long as that is so. */
function useObstacle(instrument: Instrument, hasPrice: boolean) {
  const translate = useTradingTypeSpecificTranslate();
  const restriction = useInstrumentTradingRestrictedStatus(instrument);
  const isClosed = useReduxState((state: ExchangesRoot) => selectIsMarketKnownToBeClosed(state, instrument));
  const asOf = useAsOf(usePricesAreOldSince());
  const explain = (title: string, message: string) => ({ title, explain: () => showAlert({ title, message }) });
  if (restriction) return explain(translate(`instrument.${restriction}.title`), translate(`instrument.${restriction}.description`));
  if (isClosed) {
    return {
      title: translate('SelectQuantityView.marketClosed'),
      explain: () => void marketClosedFlyout.open({ ticker: instrument.ticker }),
    };
  }
  if (asOf || !hasPrice) {
    const [title, message] = [translate('cfd-trade.no-price.title'), translate('cfd-trade.no-price.description')];
    return { title: asOf ?? title, explain: () => showAlert({ title, message }) };
  }
  return undefined;
}

function TradeBox({ instrument }: { instrument: Instrument }) {
  const { ticker, fullName } = instrument;
  const translate = useTranslate();
  const { text2, warning } = useColors();
  const isTextLarge = useIsTextLarge();
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatQuantity = useInstrumentQuantityFormatter(instrument);
  const formatUnits = useInstrumentQuantityWithUnitsFormatter(instrument);
  const formatMargin = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  const field = useShakeableRef();

  const quote = useInstrumentQuote(ticker);
  const { minTrade = 0 } = useGetCfdInstrumentSettings({ body: { ticker } }).data ?? {};
  const [entered, setEntered] = useState<number>();
  // A little more than the least, which moves with the price.
  const quantity = entered ?? (minTrade && Math.max(minTrade, roundQuantity(minTrade, instrument.quantityPrecision, 'max')));
  const costs = useCosts(ticker, quantity);
  const cash = useCash();
  const obstacle = useObstacle(instrument, quote !== null);
  const isHere = useIsMounted();
  const isUnderWay = useIsCfdOrderUnderWay(ticker);
  const [pressed, setPressed] = useState<TradingDirection>();

  const getLabel = (direction: TradingDirection) => `${translate(`BuySellView.${direction}`)} ${formatQuantity(quantity)}`;
  /** Who sells what they hold believes that they are out. Who holds both already knows better. */
  const getOppositeWarning = (direction: TradingDirection) => {
    const positions = getPositions({ sorted: false }).filter(({ code }) => code === ticker);
    if (positions.length === 0 || positions.some((position) => getTradingDirectionFromNumber(position.quantity) === direction)) return [];
    return translate(`cfd-trade.opposite.${direction}`, { quantity: formatUnits(Math.abs(getTotalQuantity(positions))) });
  };
  const confirm = (direction: TradingDirection, warnings: readonly string[]) =>
    new Promise<boolean>((resolve) =>
      showAlert({
        title: `${getLabel(direction)} ${fullName}?`,
        message: warnings.join('\n\n'),
        buttons: [
          { text: translate('UIControls.cancel'), style: 'cancel' },
          { text: getLabel(direction), style: 'destructive', onPress: () => resolve(true) },
        ],
        onWillClose: () => resolve(false),
      }),
    );
  const [isBusy, place] = useBusy(async (direction: TradingDirection) => {
    setPressed(direction);
    const session = getSessionStamp();
    const isWanted = () => isCurrentSession(session) && isHere();
    // Just typed: as in the ticket, nothing is bought before it is known what it binds.
    const answer = costs ? ok(costs) : await useGetTradingAdditionalInfoForQuantity.execute(getCostsPayload(ticker, quantity));
    if (!isWanted()) return;
    if (!answer.ok) return answer.error.handle();
    const level = getLevelAfter(direction, answer.data, getAccountCash());
    const closesAtOnce = level && level < CfdMarginLevels.closePositions ? translate('cfd-trade.closes-at-once') : [];
    const warnings = [getOppositeWarning(direction), closesAtOnce].flat();
    if (warnings.length > 0 && !(await confirm(direction, warnings))) return;
    const latest = getQuote(ticker);
    if (!latest || !isWanted()) return;
    const currentPrice = getInstrumentPriceByTradingDirection(direction, latest);
    await createHeadlessMarketQuantityOrder({ ticker, direction, quantity, currentPrice }, 'home-advanced-mode-chart-trade-box', isHere);
  });
  const isPlacing = isBusy || isUnderWay;
  const press = (direction: TradingDirection) => {
    dismissKeyboard();
    if (obstacle || !quote) return obstacle?.explain();
    if (isPlacing) return;
    if (!quantity) return field.current?.shake('amount');
    void place(direction);
  };

  const getSide = (direction: TradingDirection) => {
    const price = quote ? formatPrice(getInstrumentPriceByTradingDirection(direction, quote)) : undefined;
    const label = getLabel(direction);
    const margin = costs?.[`${direction}Margin`];
    return (
      <CoreView flex={1} gap={3}>
        <PriceButton
          direction={direction}
          label={label}
          price={price}
          height={HEIGHT}
          isLoading={isBusy && pressed === direction}
          isFaded={!!obstacle || isPlacing || !quantity}
          onPress={() => press(direction)}
          aria-label={[label, fullName, price].filter(Boolean).join(', ')}
          testID={`trade-box-${direction}`}
        />
        <Note>{margin === undefined ? '' : translate('advanced-chart.trade-box.margin', { margin: formatMargin(margin) })}</Note>
      </CoreView>
    );
  };
  const amount = (
    <Shakeable ref={field}>
      <CoreView gap={3}>
        <QuantityField instrument={instrument} quantity={quantity} minTrade={minTrade} onChange={setEntered} />
        <Note color={obstacle ? warning : text2} testID="trade-box-note">
          {obstacle?.title ?? translate(isUnderWay ? 'advanced-chart.trade-box.sending' : 'UIControls.quantityNoColon')}
        </Note>
      </CoreView>
    </Shakeable>
  );
  return (
    <CoreView width="100%" maxWidth={MAX_WIDTH} alignSelf="center" paddingHorizontal={10} paddingVertical={6} gap={8} testID="trade-box">
      {isTextLarge && amount}
      <CoreView flexDirection="row" gap={8}>
        {getSide('sell')}
        {!isTextLarge && amount}
        {getSide('buy')}
      </CoreView>
      <MarginWarning level={Math.min(getLevelAfter('buy', costs, cash) || 100, getLevelAfter('sell', costs, cash) || 100)} />
    </CoreView>
  );
}

function Note({ children, ...props }: { children: string; color?: ColorCode; testID?: string }) {
  return (
    <CoreText.TinyCaption
      plain
      color="text2"
      textAlign="center"
      lineHeight="compact"
      numberOfLines={1}
      adjustsFontSizeToFit
      monospacedDigits
      minHeight={useHeightWithText(14, 14)}
      aria-live="polite"
      {...props}
    >
      {children}
    </CoreText.TinyCaption>
  );
}

/** By one of its first digit, so that a few presses reach any size: 0.9, 1, 2. */
export function getNextQuantity(quantity: number, change: number, { minimum, precision }: { minimum: number; precision: number }): number {
  const below = 0.999 * quantity;
  const digit = 10 ** Math.floor(Math.log10(change > 0 ? quantity : below));
  const step = Math.max(leastNonzeroNumberWithPrecision(precision), digit);
  return Math.max(minimum, round(getNextTick(quantity, Math.sign(change) * step, step), precision));
}

type FieldProps = { instrument: Instrument; quantity: number; minTrade: number; onChange: (quantity: number) => void };

function QuantityField({ instrument, quantity, minTrade, onChange }: FieldProps) {
  const translate = useTranslate();
  const { quantityPrecision } = instrument;
  const step = (change: number) => onChange(getNextQuantity(quantity, change, { minimum: minTrade, precision: quantityPrecision }));
  const button = { delta: 1, onTick: step, style: { width: 36, height: HEIGHT } };
  return (
    <CoreRow minWidth={140} height={HEIGHT} borderRadius={HEIGHT / 2} overflow="hidden" backgroundColor="altBackground">
      <StepperButton {...button} direction="down" iconName="actions-utilities-stepper-minus" />
      <CoreView flex={1}>
        <AmountInput
          aria-label={translate('UIControls.quantityNoColon')}
          value={quantity}
          onChange={(next = 0) => onChange(next)}
          fontSize={17}
          fontWeight={600}
          height={28}
          scalingThresholds={fieldScaling}
          minimumFractionDigits={0}
          maximumFractionDigits={quantityPrecision}
          maximumIntegerDigits={9}
          valueWhenEmptyOnBlur="zero"
          placeholder="0"
          controlledWhileFocused
          testID="trade-box-quantity"
        />
      </CoreView>
      <StepperButton {...button} direction="up" iconName="actions-utilities-stepper-plus" />
    </CoreRow>
  );
}

/** So that the longest stays between the buttons. */
const fieldScaling = [
  [7, 0.8],
  [9, 0.65],
  [11, 0.55],
] as const;
