import { useEffect, useRef, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useNumberFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useInstrumentQuote } from '@/core/socket/quotes';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { BottomActions } from '@/core/ui/BottomActions';
import { showAlert } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { AmountNumpad } from '@/core/ui/numpad/AmountNumpad';
import { NumpadSuggestionList } from '@/core/ui/numpad/NumpadSuggestionList';
import { useNumpadInput } from '@/core/ui/numpad/useNumpadInput';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useOneAtATime } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import type { Instrument } from '@/features/instruments/instrument';
import { getInstrumentPriceByTradingDirection } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useAccountTradingType } from '@/store/customer/customer';
import { describePriceTarget } from '../alert-list/describePriceTarget';
import { roundPriceAlertDeviation, shouldShowPriceAlertDirection } from '../alert-list/priceAlertRules';
import { useCreatePriceAlert, useEditPriceAlert } from '../priceAlertEndpoints';
import type { PriceAlert } from '../priceAlertSchemas';
import type { PriceAlertScreenContext, PriceAlertScreenParams } from '../priceAlertScreen';
import { getPriceAlert, usePriceAlert } from '../priceAlertsStore';
import { CreateOrEditPriceAlertPayloadProvider, PriceAlertTabs, useCreateOrEditPriceAlertContext } from './createOrEditPriceAlertPayload';
import { PriceAlertChart } from './PriceAlertChart';
import { priceAlertNoteFlyout, priceAlertRecurringFlyout } from './priceAlertFlyouts';
import { PriceAlertRuleSelector } from './PriceAlertRuleSelector';
import { PriceAlertScreenContentRecurringSelector } from './PriceAlertScreenContentRecurringSelector';
import { PriceAlertTradingDirectionSwitch } from './PriceAlertTradingDirectionSwitch';
import { getRoundStep, stepPrice } from './priceSteps';
import { usePastPrices } from './usePastPrices';
import { usePriceAlertScreenLayout } from './usePriceAlertScreenLayout';
import { watchForPriceAlert } from './watchForPriceAlert';

export function PriceAlertScreenContent(props: ScreenProps<PriceAlertScreenParams, PriceAlertScreenContext>) {
  const { navigation, useScreenContext } = props;
  const alert = usePriceAlert(props.mode === 'edit' ? props.id : undefined);
  /** Drawn until the screen has gone. */
  const lastAlert = useRef(alert);
  if (alert) lastAlert.current = alert;
  const ticker = props.mode === 'edit' ? lastAlert.current?.instrumentCode : props.ticker;
  const instrument = useInstrument(ticker);
  const quote = useInstrumentQuote(ticker);
  const [{ direction, note = lastAlert.current?.note }, setContext] = useScreenContext();

  // It fired, or was removed elsewhere.
  const isGone = !instrument || (props.mode === 'edit' && !alert);
  const stopAsking = useAskBeforeLosing(() => {
    const stored = props.mode === 'edit' ? getPriceAlert(props.id) : { note: undefined };
    return !isGone && stored !== undefined && (note ?? '') !== (stored.note ?? '');
  });
  useEffect(() => {
    if (!isGone) return;
    // A note would be written for nothing.
    priceAlertNoteFlyout.closeAll();
    priceAlertRecurringFlyout.closeAll();
    navigation?.close();
  }, [isGone, navigation]);
  if (!instrument) return null;

  const price = quote ? getInstrumentPriceByTradingDirection(direction, quote) : undefined;
  return (
    <CreateOrEditPriceAlertPayloadProvider ticker={instrument.ticker} alert={lastAlert.current} {...{ direction, note, price }}>
      <PriceAlertContent
        {...{ instrument, direction, price }}
        alert={lastAlert.current}
        sourceUI={props.mode === 'create' ? props.sourceUI : undefined}
        onDirectionChange={(next) => setContext({ direction: next })}
        close={() => {
          stopAsking();
          navigation?.close();
        }}
      />
    </CreateOrEditPriceAlertPayloadProvider>
  );
}

type Props = {
  instrument: Instrument;
  direction: TradingDirection;
  price: number | undefined;
  alert: PriceAlert | undefined;
  sourceUI: string | undefined;
  onDirectionChange: (direction: TradingDirection) => void;
  close: () => void;
};

const STEPPER_WIDTH = 60;
const LEAST_CHART_HEIGHT = 110;
const targetSuggestions = [-0.1, -0.05, 0.05, 0.1];
const deviationSuggestions = [0.03, 0.05, 0.1, 0.2];
/** In per cent. */
const DEVIATION_STEP = 1;

function PriceAlertContent({ instrument, direction, price, alert, sourceUI, onDirectionChange, close }: Props) {
  const translate = useTranslate();
  const tradingType = useAccountTradingType();
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const formatNumber = useNumberFormatter('const-precision', instrument.digitsPrecision);
  const formatChange = usePercentFormatter('range-precision', 0, 2, 'never');
  const formatSuggestion = usePercentFormatter('integer', 'exceptZero');
  const { showCompactContent, showNativeKeyboard, ...layout } = usePriceAlertScreenLayout();
  const container = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  const past = usePastPrices(instrument, direction);
  const input = useRef<AmountInputHandle>(null);
  const shakeable = useRef<ShakeableHandle>(null);
  const [chartHeight, setChartHeight] = useState(0);
  const [isProblemShown, setIsProblemShown] = useState(false);
  const { numpadInput, replaceWithNextDigit, replaceChosen, isReplaced } = useNumpadInput(input);
  const payload = useCreateOrEditPriceAlertContext();
  const { selectedTab, request, canSubmitChanges, changeTargetPrice, changeDeviation } = payload;
  const { targetPrice } = payload['price-target'];
  const { deviation } = payload['percent-change'];
  const { digitsPrecision: precision, currency } = instrument;
  const isTarget = selectedTab === 'price-target';
  const hasDirection = shouldShowPriceAlertDirection(instrument, tradingType);
  // On a small phone they would cover what is to be chosen above them.
  const showSuggestions = layout.showSuggestions && (isTarget || !showCompactContent || !hasDirection);

  // A change counts from the price at which the alert was set, while that is kept.
  const refPrice = alert && alert.rule !== 'target' && !request?.alterRefPrice ? alert.refPrice : price;
  const targets: [number, ...number[]] | undefined =
    price === undefined || refPrice === undefined
      ? undefined
      : isTarget
        ? [targetPrice ?? price]
        : [refPrice * (1 + (deviation ?? 0)), refPrice * Math.max(0, 1 - (deviation ?? 0))];

  const setTarget = (next: number) => {
    replaceWithNextDigit();
    if (isTarget) changeTargetPrice(next);
    else if (refPrice) changeDeviation(roundPriceAlertDeviation(Math.abs(next / refPrice - 1)));
  };
  const step = (way: 1 | -1) => {
    replaceWithNextDigit();
    const from = targetPrice ?? price;
    if (!isTarget) changeDeviation(round(stepPrice(100 * (deviation ?? 0), DEVIATION_STEP, way, 2) / 100, 4));
    else if (from) changeTargetPrice(stepPrice(from, getRoundStep((price ?? from) / 100, precision), way, precision));
  };
  // Also one that was left while it was sent.
  const isCreating = useCreatePriceAlert.useIsLoading();
  const edit = useEditPriceAlert();
  const submit = useOneAtATime(async () => {
    if (!request || !canSubmitChanges) {
      setIsProblemShown(true);
      return shakeable.current?.shake();
    }
    const { body, alterRefPrice } = request;
    const hasArrived = watchForPriceAlert(body, alert?.id);
    const result = alert
      ? await edit.execute({ path: { id: alert.id }, body: { ...body, alterRefPrice } })
      : await useCreatePriceAlert.execute({ body: { ...body, sourceUI } });
    if (result.ok || (isOutcomeUnknown(result.error) && (await hasArrived()))) {
      close();
      return showToast(translate(alert ? 'price-alert.saved' : 'price-alert.created'));
    }
    if (result.error.type !== 'RecurringPriceAlertsLimitExceeded') return result.error.handle();
    showAlert({ title: translate('price-alert.recurring-limit.title'), message: translate('price-alert.recurring-limit.description') });
  });

  const suggestions = isTarget
    ? price
      ? targetSuggestions.map((change) => ({ label: formatSuggestion(change), value: round(price * (1 + change), precision) }))
      : []
    : deviationSuggestions.map((value) => ({ label: formatChange(value), value }));
  // What isn't traded has none.
  const isPriceAwaited = suggestions.length === 0 && instrument.tradable !== false;
  const choose = ({ value }: { value: number }) => {
    replaceChosen();
    if (isTarget) changeTargetPrice(value);
    else changeDeviation(value);
  };
  const description = isTarget
    ? price && describePriceTarget(targetPrice ?? price, price, translate, formatChange)
    : deviation && targets
      ? translate('price-alert.change.prices', { low: formatPrice(targets[1] ?? 0), high: formatPrice(targets[0]) })
      : translate('price-alert.change.either-way');
  const fieldProps = isTarget
    ? {
        value: targetPrice,
        onChange: changeTargetPrice,
        currency,
        minimumFractionDigits: precision,
        maximumFractionDigits: precision,
        maximumIntegerDigits: 9,
        placeholder: price === undefined ? '0' : formatNumber(price),
      }
    : {
        value: deviation && round(100 * deviation, 2),
        onChange: (value: number | undefined) => changeDeviation(value && roundPriceAlertDeviation(value / 100)),
        percent: true,
        minimumFractionDigits: 0,
        maximumFractionDigits: 2,
        maximumIntegerDigits: 3,
        placeholder: '0',
      };

  return (
    <CoreView flex={1} pointerEvents={isCreating || edit.isLoading ? 'none' : 'auto'}>
      {/* A small phone hasn't room for all of it above the keys. */}
      <CoreScrollView contentContainerStyle={{ flexGrow: 1 }}>
        <TavoSegmentedControl
          segments={PriceAlertTabs.map((id) => ({ id, value: translate(`price-alert.tab.${id}`) }))}
          selectedSegmentId={selectedTab}
          onValueChanged={(tab) => {
            replaceWithNextDigit();
            setIsProblemShown(false);
            payload.changeTab(tab);
          }}
          style={{ marginHorizontal: 20, marginTop: 5 }}
        />
        {hasDirection && <PriceAlertTradingDirectionSwitch selectedDirection={direction} onPress={onDirectionChange} />}
        <CoreAnimations.Shakeable ref={shakeable}>
          <CoreRow paddingHorizontal={20} marginTop={18}>
            <StepButton icon="actions-utilities-stepper-minus" label={translate('price-alert.step.down')} onPress={() => step(-1)} />
            <CoreView flex={1} alignItems="center">
              <ContainerProvider value={{ ...container, insets, width: container.width - 2 * STEPPER_WIDTH }}>
                <AmountInput
                  key={selectedTab}
                  ref={input}
                  {...fieldProps}
                  {...PriceAlertAmountInputFont}
                  editable={showNativeKeyboard}
                  isSending={isCreating || edit.isLoading}
                  isReplaced={isReplaced}
                  autoFocus={showNativeKeyboard}
                  controlledWhileFocused
                  valueWhenEmptyOnBlur="none"
                  onSubmit={() => void submit()}
                  aria-label={translate(`price-alert.tab.${selectedTab}`)}
                  testID="price-alert-amount"
                />
              </ContainerProvider>
            </CoreView>
            <StepButton icon="actions-utilities-stepper-plus" label={translate('price-alert.step.up')} onPress={() => step(1)} />
          </CoreRow>
          <CoreText.DescriptionLight
            color="text2"
            monospacedDigits
            lineHeight="compact"
            textAlign="center"
            marginHorizontal={20}
            marginTop={4}
            testID="price-alert-description"
          >
            {description}
          </CoreText.DescriptionLight>
        </CoreAnimations.Shakeable>
        {!isTarget && <PriceAlertRuleSelector formatPrice={formatPrice} alert={alert} price={price} />}
        <CoreView flex={1} minHeight={0} marginTop={14} onLayout={({ nativeEvent }) => setChartHeight(nativeEvent.layout.height)}>
          {!showCompactContent && chartHeight >= LEAST_CHART_HEIGHT && price !== undefined && targets && (
            // Has no height of its own: it takes what the rest leaves.
            <CoreView position="absolute" top={0} left={0}>
              <PriceAlertChart
                // Where nothing was drawn yet, there is no line to move.
                key={`${selectedTab} ${past.length > 0}`}
                width={container.width}
                height={chartHeight}
                {...{ past, price, targets, precision, formatPrice }}
                onDrag={setTarget}
                onStep={step}
              />
            </CoreView>
          )}
        </CoreView>
        <PriceAlertScreenContentRecurringSelector />
      </CoreScrollView>
      {showNativeKeyboard ? (
        showSuggestions && <NumpadSuggestionList {...{ suggestions }} onSuggestionPress={choose} marginHorizontal={20} />
      ) : (
        <AmountNumpad
          inputRef={numpadInput}
          {...(showSuggestions && { suggestions, onSuggestionPress: choose, suggestionsLoading: isPriceAwaited })}
        />
      )}
      <BottomActions
        description={isProblemShown && request?.problem ? translate(request.problem) : undefined}
        primaryButton={{
          text: translate(alert ? 'label.save-changes' : 'price-alert.set'),
          faded: !canSubmitChanges,
          loading: isCreating || edit.isLoading,
          onPress: () => void submit(),
          testID: 'price-alert-submit',
        }}
      />
    </CoreView>
  );
}

const PriceAlertAmountInputFont = { fontSize: 50, fontWeight: 450, color: 'text1' } as const;

const StepButton = ({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) => (
  <CoreButton.Icon icon={icon} iconSize={20} aria-label={label} pressDebounceDuration={0} onPress={onPress} />
);
