/*
 * Joins an amount field and a slider over a list of steps, while the owner keeps the amount.
 * Typing reports the amount and forgets the chosen step; sliding turns an index into a step,
 * remembers the index and reports the step's amount. When other steps arrive, the remembered index
 * decides whether a new amount is reported. A memoised frame does the layout and gets the field
 * and the slider through a context, so they can be redrawn without it.
 */
import {
  type ReactNode,
  type Ref,
  createContext,
  memo,
  useContext,
  useDeferredValue,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import type { LayoutChangeEvent, StyleProp, ViewStyle } from 'react-native';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { type SliderStep, getSliderRawValue } from '@/core/util/sliderSteps';
import { dismissKeyboard } from '@/platform/keyboard';
import { CoreAnimations } from '../CoreAnimations';
import { CoreText } from '../CoreText';
import { CoreRow, CoreView } from '../CoreView';
import type { AmountInputHandle } from '../inputs/AmountInput';
import { getAffixes } from '../inputs/amountSymbols';
import { formatAmount } from '../inputs/amountTyping';
import { LayoutIsland } from '../LayoutIsland';
import { LegacyAmountInput, type LegacyAmountInputProps } from '../legacy/LegacyAmountInput';
import type { ScalingThresholds } from '../scaleFontSize';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { CoreSlider, type CoreSliderProps } from './CoreSlider';

export type SliderWithInputHandle = Pick<AmountInputHandle, 'focus' | 'blur' | 'isFocused'>;

export type SliderWithInputProps = {
  ref?: Ref<SliderWithInputHandle>;
  /** Ascending. Keep the list while its limits stay: another one counts as a change. */
  steps: readonly SliderStep[];
  value?: number | null;
  /** "input" was typed; "slider" was chosen there, or follows new steps. */
  onChange: (value: number | undefined, source: 'input' | 'slider') => void;
  /**
   * `align` is used by the frame and doesn't reach the input.
   */
  amountInputProps: Omit<LegacyAmountInputProps, 'ref' | 'value' | 'onChange' | 'valueWhenEmptyOnBlur'> & {
    align?: 'left' | 'center' | 'right';
  };
  /** "vertical" has the amount above the slider, else it stands to its right. */
  layout?: 'vertical' | 'horizontal';
  /** "min" is the first step. */
  valueWhenEmptyOnBlur?: 'min' | 'zero' | 'none' | number;
  /** What becomes of an amount that the slider chose once there are other steps. */
  valueUpdateModeOnStepsChanged?: 'keep-slider-index' | 'snap-to-closest-value' | 'none';
  parentScrollViewRef?: LegacyAmountInputProps['parentScrollViewRef'];
  /**
   * Called in the vertical layout only, as is its counterpart for the right.
   */
  renderVerticalLayoutLeftContent?: () => ReactNode;
  /** Lets it take all room that the amount leaves: a name gives way, and not the amount. */
  isLeftContentWide?: boolean;
  renderVerticalLayoutRightContent?: () => ReactNode;
  /** Lets an amount be typed also while there is nothing to slide over. */
  isAlwaysTypable?: boolean;
  /** Between the amount and the slider, in the vertical layout. */
  children?: ReactNode;
  verticalFinePrint?: string;
  verticalFinePrintMarginTop?: number;
  isSliderCollapsed?: boolean;
  /**
   * Takes a collapsed slider out of the tree at once and puts it back as a new one, without the
   * collapsible wrapper.
   */
  noCollapseAnimation?: boolean;
  sliderContainerMarginTop?: number;
  sliderContainerHeight?: number;
  sliderPaddingTop?: number;
  sliderPaddingBottom?: number;
  sliderMaxFillableTrackPercent?: number;
  onSlidingStart?: () => void;
  onSlidingComplete?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** For an amount to the right of its name. */
export const ThresholdsBesideName: ScalingThresholds = [[10, 0.9], [11, 0.8], [12, 0.7]]; // prettier-ignore
const horizontalThresholds: ScalingThresholds = [
  [6, 0.9],
  [7, 0.85],
];
/**
 * Used only while nothing stands beside the amount; with neighbours the row spreads its parts to
 * both ends.
 */
const alignments = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

/** What follows the amount. It reaches its places past the frame, which isn't drawn for every digit. */
const MovingParts = createContext<{ field?: ReactNode; slider?: ReactNode }>({});
/**
 * Reads the context itself, so it is redrawn when the provider's value changes even if the
 * memoised frame around it isn't.
 */
const Field = () => useContext(MovingParts).field;
const Slider = () => useContext(MovingParts).slider;

/** An amount to type or to choose from a scale; each follows the other. */
export function SliderWithInput({
  ref,
  steps,
  value,
  onChange,
  amountInputProps,
  valueWhenEmptyOnBlur,
  valueUpdateModeOnStepsChanged,
  parentScrollViewRef,
  onSlidingStart,
  onSlidingComplete,
  testID = 'slider-with-input',
  ...frame
}: SliderWithInputProps) {
  const { align, ...inputProps } = amountInputProps;
  const input = useRef<AmountInputHandle>(null);
  // Passes the calls on to whatever input is mounted at that moment; without one, focusing does
  // nothing and `isFocused` is false.
  useImperativeHandle(ref, () => ({
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
    isFocused: () => input.current?.isFocused() ?? false,
  }));
  /** Its owner may keep the amount before until there is another. */
  const [isEmptied, setIsEmptied] = useState(false);
  // A ref, so writing to it redraws nothing by itself: the report to the owner that goes with a
  // choice does that.
  const selection = useSelectedStep(steps, value, valueUpdateModeOnStepsChanged, (next) => onChange(next, 'slider'));
  const choose = useEventCallback((index: number) => {
    dismissKeyboard();
    const step = steps[index];
    // The amount that is there already isn't reported again, except while the field is empty: the
    // owner may still hold 12.50, and choosing that step has to fill the field again.
    if (!step || (step.value === value && !isEmptied)) return;
    // Remembered before the report, because the render that follows reads the step's decimals by
    // this index, and the effect compares the new amount with it.
    selection.current = index;
    setIsEmptied(false);
    onChange(step.value, 'slider');
  });
  // With "min" an emptied field gets `undefined` although the owner may still hold the old amount,
  // which would otherwise come back during typing. On blur it gets the first step's amount, or 0
  // if there are no steps.
  const field = (
    <LegacyAmountInput
      scalingThresholds={frame.layout === 'horizontal' ? horizontalThresholds : undefined}
      {...inputProps}
      minimumFractionDigits={getMinimumFractionDigits(steps[selection.current ?? -1], value, inputProps)}
      ref={input}
      value={isEmptied && valueWhenEmptyOnBlur === 'min' ? undefined : value}
      onChange={(next) => {
        // A typed amount no longer belongs to a step, even if it equals one, so later changes of
        // the steps leave it alone.
        selection.current = undefined;
        setIsEmptied(next === undefined);
        onChange(next, 'input');
      }}
      valueWhenEmptyOnBlur={valueWhenEmptyOnBlur === 'min' ? (steps[0]?.value ?? 0) : valueWhenEmptyOnBlur}
      parentScrollViewRef={parentScrollViewRef}
    />
  );
  const slider = (
    <FollowingSlider
      {...{ steps, value, amountInputProps, onSlidingStart, onSlidingComplete }}
      onChange={choose}
      containerHeight={frame.sliderContainerHeight}
      paddingTop={frame.sliderPaddingTop}
      paddingBottom={frame.sliderPaddingBottom}
      maxFillableTrackPercent={frame.sliderMaxFillableTrackPercent}
      testID={`${testID}-core-slider`}
    />
  );
  // Fewer than two steps leave nothing to choose, which also dims the amount and blocks touches on
  // it unless it is always typable.
  return (
    <MovingParts.Provider value={{ field, slider }}>
      <Frame {...frame} align={align} height={inputProps.height} isDisabled={steps.length < 2} testID={testID} />
    </MovingParts.Provider>
  );
}

type FollowingSliderProps = Pick<SliderWithInputProps, 'steps' | 'value' | 'amountInputProps'> &
  Omit<CoreSliderProps, 'value' | 'maxValue'>;

/** The thumb follows what is typed once the figures are there. */
const FollowingSlider = ({ value, ...props }: FollowingSliderProps) => <SliderAtAmount {...props} value={useDeferredValue(value)} />;

/**
 * While the deferred amount is still the old one, the memo lets this skip the urgent render,
 * provided that the other props are the same too.
 */
const SliderAtAmount = memo(function SliderAtAmount({ steps, value, amountInputProps, ...props }: FollowingSliderProps) {
  const languageCode = useTranslationLanguageCode();
  const { prefix, suffix } = getAffixes(languageCode, amountInputProps);
  // An empty amount is read out as 0. The currency decides whether it is formatted as money.
  const { text } = formatAmount(value ?? 0, { ...amountInputProps, languageCode, isMoney: !!amountInputProps.currency });
  return (
    <CoreSlider
      {...props}
      value={getSliderRawValue(steps, value)}
      maxValue={Math.max(0, steps.length - 1)}
      disabled={steps.length < 2}
      aria-label={amountInputProps['aria-label']}
      aria-valuetext={prefix + text + suffix}
    />
  );
});

type FrameProps = Omit<SliderWithInputProps, 'steps' | 'onChange' | 'amountInputProps'> &
  Pick<SliderWithInputProps['amountInputProps'], 'align' | 'height'> & { isDisabled: boolean };

/** Where everything stands. */
const Frame = memo(function Frame({ layout, align = 'center', height, isDisabled, isSliderCollapsed = false, ...props }: FrameProps) {
  // Without a layout it is horizontal. The amount comes first in the tree in both, and
  // `row-reverse` is what brings it to the right of the slider.
  const isVertical = layout === 'vertical';
  const isInputDisabled = isDisabled && !props.isAlwaysTypable;
  // In the horizontal layout both stay undefined, so the amount has no neighbours there and its
  // room isn't narrowed.
  const [left, right] = isVertical ? [props.renderVerticalLayoutLeftContent?.(), props.renderVerticalLayoutRightContent?.()] : [];
  const { room, measure } = useRoomOfAmount(!!left || !!right);
  // Only the field sees the narrowed container; what stands beside it keeps the outer one.
  const field = (
    <ContainerProvider value={room}>
      <Field />
    </ContainerProvider>
  );
  // A wide left part isn't measured: it takes what the amount leaves, and counting its width would
  // in turn shrink the amount. With neighbours on both sides and a known height, the field gets
  // the flexible middle to itself.
  return (
    <CoreView
      role="group"
      flexDirection={isVertical ? 'column' : 'row-reverse'}
      alignItems={isVertical ? undefined : 'center'}
      gap={isVertical ? undefined : 10}
      style={props.style}
      testID={props.testID}
    >
      <CoreRow
        justifyContent={left || right ? 'space-between' : alignments[align]}
        height={height}
        opacity={isInputDisabled ? 0.5 : 1}
        pointerEvents={isInputDisabled ? 'none' : undefined}
        {...(!isVertical && { width: 55, overflow: 'hidden' })}
        onLayout={(event) => measure('row', event)}
      >
        {left && (
          <CoreView {...(props.isLeftContentWide ? { flex: 1, flexDirection: 'row' } : { onLayout: (event) => measure('left', event) })}>
            {left}
          </CoreView>
        )}
        {left && right && height && !props.isLeftContentWide ? (
          <CoreView flex={1} height={height}>
            <LayoutIsland alignItems="center">{field}</LayoutIsland>
          </CoreView>
        ) : (
          field
        )}
        {right && <CoreView onLayout={(event) => measure('right', event)}>{right}</CoreView>}
      </CoreRow>
      {isVertical && props.verticalFinePrint ? (
        <CoreText.FinePrint
          monospacedDigits
          lineHeight="compact"
          textAlign="center"
          color="text2"
          marginTop={props.verticalFinePrintMarginTop}
          paddingVertical={5}
        >
          {props.verticalFinePrint}
        </CoreText.FinePrint>
      ) : null}
      {isVertical && props.children}
      {props.noCollapseAnimation ? (
        !isSliderCollapsed && (
          <CoreView flex={isVertical ? undefined : 1}>
            <Slider />
          </CoreView>
        )
      ) : (
        <CoreAnimations.Collapsible
          collapsed={isSliderCollapsed}
          marginTop={props.sliderContainerMarginTop}
          flex={isVertical ? undefined : 1}
        >
          <Slider />
        </CoreAnimations.Collapsible>
      )}
    </CoreView>
  );
});

/**
 * Subtracted on both sides of the amount, also when only one neighbour is there.
 */
const GAP = 10;

/** What stands beside the amount leaves it less room than the container has. */
function useRoomOfAmount(hasNeighbours: boolean) {
  const container = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  // Until the row is measured, the free width comes out negative and the container's own is used.
  const [widths, setWidths] = useState({ row: 0, left: 0, right: 0 });
  // Returns the same object for an unchanged width, so a repeated layout event doesn't cause
  // another render.
  const measure = (part: keyof typeof widths, { nativeEvent }: LayoutChangeEvent) =>
    setWidths((before) => (before[part] === nativeEvent.layout.width ? before : { ...before, [part]: nativeEvent.layout.width }));
  // A row of 350 with neighbours of 60 and 40 leaves 350 - 60 - 40 - 20 = 230. The two page
  // margins of 20 are added back, so the field is told 270, though never more than the container's
  // width.
  const free = widths.row - widths.left - widths.right - 2 * GAP;
  // An amount keeps the margin of a page free by itself.
  const width = hasNeighbours && free > 0 ? Math.min(container.width, free + 2 * DefaultScrollViewPadding) : container.width;
  const { height } = container;
  // This becomes a context value: a new object on each render would redraw its readers for the
  // same room.
  const room = useMemo(() => ({ width, height, insets }), [width, height, insets]);
  return { room, measure };
}

/** A chosen step is shown as it was offered: 12.50, and not 12.5. Whole shares are whole. */
function getMinimumFractionDigits(
  step: SliderStep | undefined,
  value: number | null | undefined,
  { minimumFractionDigits: minimum, maximumFractionDigits: maximum = 0, currency }: Partial<LegacyAmountInputProps>,
): number | undefined {
  // Without a currency, 3 stays "3" whatever the step's precision says.
  if (!currency && Number.isInteger(value)) return minimum;
  const precision = step?.value === value ? step?.precision : undefined;
  // 12.5 with precision 2, a minimum of 0 and a maximum of 2 gets two decimals. The precision may
  // raise the minimum but not pass the maximum, which counts as 0 when it isn't given.
  return precision !== undefined && minimum !== undefined && precision > minimum && precision <= maximum ? precision : minimum;
}

/** The step that the slider chose last, as long as the amount is its own. */
function useSelectedStep(
  steps: SliderWithInputProps['steps'],
  value: SliderWithInputProps['value'],
  mode: SliderWithInputProps['valueUpdateModeOnStepsChanged'] = 'keep-slider-index',
  choose: (value: number) => void,
) {
  // Needs an exact match. `undefined` stands for no step, as 0 is a valid index.
  const findIndex = (wanted: number | null | undefined) => {
    const index = steps.findIndex((step) => step.value === wanted);
    return index === -1 ? undefined : index;
  };
  // An amount that equals a step at the start counts as chosen, so it follows new steps without
  // the slider having been touched.
  const selection = useRef(useOnce(findIndex(value)));
  // What the effect saw last, to tell whether the steps or only the amount changed.
  const previous = useRef({ steps, value });

  useEffect(() => {
    const before = previous.current;
    // Stored ahead of the early returns, so that the next run compares with this state even if
    // nothing is done now.
    previous.current = { steps, value };
    const index = selection.current;
    if (index === undefined) return;
    if (steps === before.steps) {
      // The owner set another amount on the same steps, so the choice is over: with index 3 at 40,
      // setting 6 clears it. An amount that is empty or 0 leaves the index as it is.
      if (value !== before.value && value && steps[index]?.value !== value) selection.current = undefined;
    } else if (mode === 'keep-slider-index') {
      // The index stays and its amount follows: index 3 going from 40 to 45 reports 45. Nothing is
      // reported if that step's amount is the same or if either list is too short to have it.
      const [step, stepBefore] = [steps[index], before.steps[index]];
      if (step && stepBefore && step.value !== stepBefore.value) choose(step.value);
    } else if (mode === 'none') {
      // Reports nothing; the index only moves to the step that equals the amount, if there is one.
      selection.current = findIndex(value) ?? index;
    } else if (value) {
      // The raw value is a position among the indexes, so rounding picks the nearer step: 40 among
      // 0, 25, 38, 100 lies just past index 2 and becomes 38.
      const closest = Math.round(getSliderRawValue(steps, value));
      const step = steps[closest];
      // A missing step or one of 0 isn't chosen; amount and index stay.
      if (!step?.value) return;
      selection.current = closest;
      choose(step.value);
    }
    // oxlint-disable-next-line react/exhaustive-deps -- what the owner changed
  }, [steps, value]);
  // The ref itself is handed out, since typing and choosing write to it.
  return selection;
}
