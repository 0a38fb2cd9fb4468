import {
  type ReactNode,
  type Ref,
  type RefObject,
  createContext,
  memo,
  useContext,
  useEffect,
  useId,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  Platform,
  type StyleProp,
  Text,
  TextInput,
  type TextInputChangeEvent,
  type TextInputInstance,
  type TextStyle,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { useIsFocusedOnMount } from '@/core/layout/screenFocus';
import { useEventCallback, useRefState } from '@/core/util/hooks';
import { MinusSign } from '@/core/util/text';
import { runAfterPress } from '@/platform/afterPress';
import { DoneToolbar } from '@/platform/DoneToolbar';
import { hasFinePointer } from '@/platform/finePointer';
import { showToast } from '../components/showToast';
import { CoreView, type CoreViewProps, fillParent } from '../CoreView';
import { type FontWeight, getFontPropertiesForSizeAndWeight } from '../fonts';
import type { ColorCode, ColorName } from '../palettes';
import { type ScalingThresholds, scaleFontSize } from '../scaleFontSize';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { type ScrollViewRef, scrollToElementInScrollView } from '../scrollToElementInScrollView';
import { useColors } from '../theme';
import { UnseenStatus } from '../UnseenStatus';
import { type AmountUnit, getAffixes } from './amountSymbols';
import {
  type AmountRules,
  type TypedText,
  editAmount,
  followCaller,
  followField,
  formatAmount,
  getNumberValueFromText,
  isPaste,
} from './amountTyping';
import { getAutofillProps } from './autofill';
import { FakeInputCursor } from './FakeInputCursor';
import { focusAtFirst } from './focusAtFirst';
import { keepFocusOf } from './keepFocusOf';
import { type Field, describeError } from './useField';

export type AmountInputHandle = {
  focus: () => void;
  blur: () => void;
  isFocused: () => boolean;
  scrollToInput: () => void;
  /** Types at the end, as the keys of a numpad do. What is longer was pasted, and replaces the amount. */
  append: (text: string) => void;
  replace: (text: string) => void;
  backspace: () => void;
};

export type AmountInputProps = AmountUnit & {
  ref?: Ref<AmountInputHandle>;
  value?: number | null;
  /** Absent while there is no amount. */
  onChange: (value: number | undefined) => void;
  onTextChange?: (text: string) => void;
  onFocus?: () => void;
  onBlur?: () => void;
  /** Enter at a computer. It leads on to where the amount can be looked over, and sends no money. */
  onSubmit?: () => void;
  /** "auto" goes by the sign. */
  color?: ColorName | 'auto';
  fontSize?: number;
  fontWeight?: FontWeight;
  height?: number;
  scalingThresholds?: ScalingThresholds;
  minimumFractionDigits?: number;
  maximumFractionDigits?: number;
  maximumIntegerDigits?: number;
  /** Stands in the place of any larger amount as soon as that is typed. */
  maximum?: number;
  valueWhenEmptyOnBlur?: 'none' | 'zero' | number;
  delayFormattingOnBlur?: boolean;
  /** The caller's amounts also replace the text of a focused field; its echo never does. */
  controlledWhileFocused?: boolean;
  parentScrollViewRef?: ScrollViewRef;
  prefixGap?: number;
  suffixGap?: number;
  placeholder?: string;
  placeholderTextColor?: ColorName;
  selectionColor?: ColorName;
  /** Off in fields that a numpad types into. */
  editable?: boolean;
  /** What was sent stays on display: no key changes it. */
  isSending?: boolean;
  /** Shows that the numpad's next digit takes the amount's place. */
  isReplaced?: boolean;
  /** Whether the placeholder's length scales the font of an empty field. */
  countsPlaceholder?: boolean;
  autoFocus?: boolean;
  /** The one that its page is for: at a computer it has the focus at first. A phone's keyboard comes only for who asks for it. */
  takesKeys?: boolean;
  noIosDoneToolbar?: boolean;
  style?: StyleProp<ViewStyle>;
  'aria-label'?: string;
  /** Where a text of its owner's says what is wrong. */
  errorField?: Pick<Field, 'error' | 'errorId'>;
  testID?: string;
};

const DELAY = 100;
const ACCEPTANCE_TIME = 1000;
/** No finger leaves a selection and then deletes a digit so fast. */
const PASTING_TIME = 50;

/** "12.345" may be thousands or a fraction: whoever meant it knows, and nobody guesses. */
const tellPasteIsRefused = () => showToast(translate('UIControls.paste-refused'));

/** What the platform's field reports after an edit. */
function readChange({ nativeEvent, target }: TextInputChangeEvent) {
  const element: { selectionStart?: number | null } = target as object;
  return {
    text: nativeEvent.text,
    caret: nativeEvent.selection?.start ?? element?.selectionStart ?? undefined,
    // A browser's field takes our text before its next edit.
    isPhone: nativeEvent.eventCount !== undefined,
  };
}

function getColorName({ color, sign, value }: Pick<AmountInputProps, 'color' | 'sign' | 'value'>, text: string): ColorName {
  if (color !== 'auto') return color ?? 'text1';
  if (sign === 'positive' || sign === 'negative') return sign;
  if (sign !== 'input') return 'brand';
  if (text.startsWith(MinusSign)) return 'negative';
  return value ? 'positive' : 'text1';
}

/** A large number to type. It never shows another amount than the caller holds, but in the form in which it was typed. */
export function AmountInput(props: AmountInputProps) {
  const languageCode = useTranslationLanguageCode();
  // What was typed would read differently in another language.
  return <AmountField key={languageCode} {...props} languageCode={languageCode} />;
}

function AmountField({ languageCode, ...props }: AmountInputProps & { languageCode: string }) {
  const {
    value,
    currency,
    percent,
    sign = 'never',
    fontSize: fullFontSize = 60,
    fontWeight = 450,
    height = fullFontSize,
    minimumFractionDigits,
    maximumFractionDigits,
    valueWhenEmptyOnBlur,
    parentScrollViewRef,
    placeholder = '',
    isSending,
  } = props;
  const editable = props.editable !== false && !isSending;
  const hasNumpad = props.editable === false && !isSending;
  const colors = useColors();
  const id = useId();
  const { estimated, errorField } = props;
  const problem = errorField && describeError(errorField);
  const { symbol, prefix, suffix } = useMemo(
    () => getAffixes(languageCode, { currency, percent, estimated, sign, prefix: props.prefix, suffix: props.suffix }),
    [languageCode, currency, percent, estimated, sign, props.prefix, props.suffix],
  );
  const rules: AmountRules = {
    languageCode,
    minimumFractionDigits,
    maximumFractionDigits,
    maximumIntegerDigits: props.maximumIntegerDigits,
    isMoney: currency !== undefined,
    canBeNegative: sign === 'input',
    symbols: symbol && [...(currency ? [currency] : []), symbol.sign],
  };

  const box = useRef<ViewInstance>(null);
  const input = useRef<TextInputInstance>(null);
  const isFocused = useRef(false);
  const [first] = useState(() => formatAmount(value, rules));
  const [typed, setTyped] = useRefState(first);
  const { text } = typed.current;
  /** Puts the caret there once; then it is the customer's again. */
  const [selection, setSelection] = useState<{ start: number; end: number }>();
  /** Where a phone's field says once more that the caret is, right after an edit: by then our text and caret are on their way. */
  const caretBefore = useRef<number>(undefined);

  /** Android's own: when a selection was left, and whether a key was pressed since. */
  const left = useRef({ at: -Infinity, hasKey: false });

  const show = (next: TypedText, fieldText = typed.current.text) => {
    setTyped(next);
    if (isFocused.current && next.text !== fieldText) setSelection({ start: next.caret, end: next.caret });
  };
  const timers = useRef<Record<string, ReturnType<typeof setTimeout>>>({});
  const later = (name: 'follow' | 'format' | 'scroll' | 'select', callback: () => void, delay: number) => {
    clearTimeout(timers.current[name]);
    timers.current[name] = setTimeout(callback, delay);
  };
  const select = (start: number, end: number) => {
    typed.current.selected = { start, end };
    setSelection({ start, end });
  };
  const selectAll = () => select(0, typed.current.text.length);
  const isTyping = useRef(false);
  const follow = useEventCallback(() => {
    if (isFocused.current && !props.controlledWhileFocused) return;
    const next = followCaller(typed.current, value, rules);
    const { text: before } = typed.current;
    if (next.text === before) return;
    const { selected, isTyped } = typed.current;
    show(next);
    if (!isFocused.current) return;
    if (before && !isTyped && selected && (selected.start > 0 || selected.end < before.length)) {
      // Somebody is about to correct a digit of it.
      const shift = next.text.length - before.length;
      select(Math.max(0, selected.start + shift), Math.max(0, selected.end + shift));
    }
    // It gives way to what is typed, as it would have on focus; but not a limit that its owner sets to what is being typed.
    else if (before === '' || !isTyping.current) selectAll();
  });
  const take = (edited: TypedText, fieldText?: string) => {
    const { maximum = Infinity } = props;
    const isTooMuch = (getNumberValueFromText(edited.text, languageCode) ?? 0) > maximum;
    const next = isTooMuch ? { reported: edited.reported, ...formatAmount(maximum, rules) } : edited;
    const isChanged = next.text !== typed.current.text;
    show(next, fieldText);
    if (!isChanged) return;
    props.onChange(getNumberValueFromText(next.text, languageCode));
    isTyping.current = true;
    const end = () => {
      // A caller that didn't take the amount gives no other either.
      follow();
      isTyping.current = false;
    };
    later('follow', end, ACCEPTANCE_TIME);
  };
  const edit = (inserted: string, getStart: (length: number) => number) => {
    const { length } = typed.current.text;
    const next = editAmount(typed.current, { start: Math.max(0, getStart(length)), end: length, inserted }, rules);
    if (next) take(next);
    else if (isPaste(inserted)) tellPasteIsRefused();
  };

  useEffect(() => () => Object.values(timers.current).forEach(clearTimeout), []);
  const format = useEventCallback(() => show(formatAmount(value, rules)));
  const scrollToInput = useEventCallback(() => void scrollToElementInScrollView(parentScrollViewRef, box));

  useImperativeHandle(props.ref, () => ({
    // Keys that a focused field doesn't take would be lost to the numpad, too.
    focus: () => editable && input.current?.focus(),
    blur: () => input.current?.blur(),
    isFocused: () => isFocused.current,
    scrollToInput,
    append: (inserted) => edit(inserted, (length) => (inserted.length > 1 ? 0 : length)),
    replace: (inserted) => edit(inserted, () => 0),
    backspace: () => edit('', (length) => length - 1),
  }));

  useLayoutEffect(follow, [follow, value, minimumFractionDigits, maximumFractionDigits]);

  const reportedText = useRef('');
  useEffect(() => {
    if (text !== reportedText.current) props.onTextChange?.(text);
    reportedText.current = text;
    // oxlint-disable-next-line react/exhaustive-deps -- once for each text
  }, [text]);

  useEffect(() => {
    // The focus brings other fields into view.
    if (hasNumpad && parentScrollViewRef) later('scroll', scrollToInput, DELAY);
    // oxlint-disable-next-line react/exhaustive-deps -- once for each text
  }, [text]);

  const isOnDisplay = useIsFocusedOnMount({ ignoreAppStateChanges: true });
  useEffect(() => {
    if ((props.autoFocus || (props.takesKeys && hasFinePointer())) && editable && isOnDisplay) return focusAtFirst(() => input.current);
    // oxlint-disable-next-line react/exhaustive-deps -- as it was at first
  }, []);

  const onFocus = () => {
    isFocused.current = true;
    props.onFocus?.();
    if (minimumFractionDigits === 0 && getNumberValueFromText(text, languageCode) === 0) take({ text: '', caret: 0, isTyped: true });
    if (Platform.OS === 'web') {
      selectAll();
      // The mouse puts its caret there only now. A key that is faster has begun to type.
      later('select', selectAll, 0);
    }
    clearTimeout(timers.current.format);
    if (parentScrollViewRef) later('scroll', scrollToInput, DELAY);
  };
  const fillIn = useEventCallback(() => {
    if (!input.current || isFocused.current || typed.current.text || value != null || valueWhenEmptyOnBlur === 'none') return;
    const next = valueWhenEmptyOnBlur === 'zero' ? 0 : valueWhenEmptyOnBlur;
    props.onChange(next);
    show(formatAmount(next, rules));
  });
  const onBlur = () => {
    isFocused.current = false;
    if (text || value != null) {
      if (props.delayFormattingOnBlur) later('format', format, DELAY);
      else format();
    }
    // The button whose press takes the focus would send an amount that nobody has seen.
    else runAfterPress(fillIn);
    props.onBlur?.();
  };

  const shownText = text || placeholder;
  const countedText = props.countsPlaceholder === false ? text : shownText;
  const { length } = prefix + countedText + suffix;
  const { width: containerWidth } = useContainerDimensions();
  const widestFontSize = Math.floor((containerWidth - 2 * DefaultScrollViewPadding) / (length * DIGIT_WIDTH));
  const fontSize = Math.min(scaleFontSize(fullFontSize, length, props.scalingThresholds), widestFontSize);
  const fontStyle = useMemo(
    () => getFontPropertiesForSizeAndWeight(fontSize, fontWeight, true, languageCode),
    [fontSize, fontWeight, languageCode],
  );
  const selectionColor = colors[props.selectionColor ?? 'brand'];
  const color = colors[getColorName(props, text)];
  const inputStyle = useMemo(
    (): TextStyle => ({
      ...fontStyle,
      position: 'absolute',
      left: 0,
      right: -CARET_WIDTH,
      top: -0.1 * fontSize,
      height: height + 0.2 * fontSize,
      padding: 0,
      textAlign: 'left',
      textAlignVertical: 'center',
      color,
      outlineStyle: 'solid',
      outlineWidth: 0,
      ...{ caretColor: selectionColor },
    }),
    [fontStyle, fontSize, height, color, selectionColor],
  );
  const field = (
    <TextInput
      ref={input}
      aria-label={props['aria-label']}
      // The number alone could be of any currency. One is for phones, the other for browsers.
      accessibilityHint={`${prefix} ${suffix} ${problem?.accessibilityHint ?? ''}`.trim() || undefined}
      {...{ 'aria-invalid': problem !== undefined, 'aria-describedby': `${id}-prefix ${id}-suffix ${problem?.['aria-describedby'] ?? ''}` }}
      testID={props.testID}
      value={text}
      selection={selection}
      onChange={(event) => {
        // What was typed as the focus came is only the first digit.
        clearTimeout(timers.current.select);
        const { text: fieldText, caret, isPhone } = readChange(event);
        // On a slow device it may have yet to be drawn: then the next digit would replace this one.
        if (!isPhone) setSelection(undefined);
        const { selected } = typed.current;
        const { at, hasKey } = left.current;
        if (selected?.isLeft && !hasKey && performance.now() - at < PASTING_TIME) selected.isLeft = false;
        const next = followField(typed.current, fieldText, caret, rules);
        if (next.isPasteRefused) tellPasteIsRefused();
        caretBefore.current = isPhone && next.text !== fieldText ? caret : undefined;
        const reported = { text: fieldText, caret: caret ?? fieldText.length };
        take(isPhone ? { ...next, selected: undefined, reported } : next, fieldText);
        // Else "£50" over £70 would be £7,050. A phone's keys have no such sign.
        if (!isPhone && next.selected) setSelection(next.selected);
      }}
      onKeyPress={() => {
        left.current.hasKey = true;
        clearTimeout(timers.current.select);
      }}
      onSelectionChange={({ nativeEvent }) => {
        const isBefore = nativeEvent.selection.start === caretBefore.current;
        caretBefore.current = undefined;
        if (isBefore) return;
        setSelection(undefined);
        const { start, end } = nativeEvent.selection;
        const { selected, reported } = typed.current;
        left.current = { at: performance.now(), hasKey: false };
        // Android puts the caret behind what a key or a paste is about to replace.
        typed.current.selected =
          Platform.OS === 'android' && start === end && end === selected?.end ? { ...selected, isLeft: true } : { start, end };
        if (!reported) typed.current.caret = start;
      }}
      {...{ onFocus, onBlur }}
      {...(Platform.OS === 'android'
        ? { selectionColor: colors.highlightBrand, cursorColor: selectionColor, selectionHandleColor: selectionColor }
        : { selectionColor })}
      // A browser goes on styling a hidden one, digit by digit.
      placeholder={text ? undefined : placeholder}
      // Enter would leave what is typed next to nobody. A phone's key closes its keyboard, and sends no money.
      {...(hasFinePointer() && { blurOnSubmit: false, onSubmitEditing: props.onSubmit })}
      placeholderTextColor={colors[props.placeholderTextColor ?? 'text2']}
      keyboardType={sign === 'input' ? signedKeyboard : maximumFractionDigits === 0 ? 'number-pad' : 'decimal-pad'}
      selectTextOnFocus={Platform.OS !== 'web'}
      inputAccessoryViewID={`${id}-toolbar`}
      editable={editable}
      // A numpad's field takes no focus, and so no keyboard.
      {...(!editable && { pointerEvents: 'none', tabIndex: -1 })}
      {...getAutofillProps('none')}
      allowFontScaling={false}
      style={inputStyle}
    />
  );
  return (
    <MovingParts.Provider value={{ shownText, field }}>
      <Frame
        {...{ box, input, id, prefix, suffix, height, fontStyle, inputStyle, editable, hasNumpad, selectionColor }}
        isEmpty={text === ''}
        isReplaced={hasNumpad && props.isReplaced && !!getNumberValueFromText(text, languageCode)}
        hasToolbar={editable && !props.noIosDoneToolbar}
        prefixGap={props.prefixGap}
        suffixGap={props.suffixGap}
        style={props.style}
      />
      {/* A drawn key keeps the screen reader, which says nothing of the amount by itself. */}
      {!editable && <UnseenStatus text={text && prefix + text + suffix} />}
    </MovingParts.Provider>
  );
}

/** What follows each digit. It reaches its places past the frame, which isn't drawn for them. */
const MovingParts = createContext<{ shownText: string; field?: ReactNode }>({ shownText: '' });
const ShownText = () => useContext(MovingParts).shownText;
const Field = () => useContext(MovingParts).field;

type FrameProps = Pick<AmountInputProps, 'prefixGap' | 'suffixGap' | 'style'> &
  Omit<AffixProps, 'text'> & {
    box: Ref<ViewInstance>;
    input: RefObject<TextInputInstance | null>;
    prefix: string;
    suffix: string;
    editable: boolean;
    hasNumpad: boolean;
    isEmpty: boolean;
    isReplaced?: boolean;
    hasToolbar: boolean;
    selectionColor: ColorCode;
  };

const Frame = memo(function Frame({
  box,
  input,
  id,
  height,
  fontStyle,
  inputStyle,
  editable,
  hasNumpad,
  isEmpty,
  isReplaced,
  selectionColor,
  ...props
}: FrameProps) {
  const translate = useTranslate();
  const { brand } = useColors();
  const affix = { height, fontStyle, inputStyle };
  return (
    <CoreView ref={box} flexDirection="row" justifyContent="center" maxWidth="100%" {...keepFocusOf(input)} style={props.style}>
      {editable && <Surroundings input={input} />}
      <Affix {...affix} id={`${id}-prefix`} text={props.prefix} marginRight={props.prefixGap} />
      <CoreView height={height} flexShrink={1}>
        {isReplaced && <CoreView {...fillParent} backgroundColor="highlightBrand" borderRadius={6} />}
        <WidthOfText {...{ height, fontStyle }}>
          <ShownText />
        </WidthOfText>
        <Field />
        {props.hasToolbar && (
          <DoneToolbar id={`${id}-toolbar`} text={translate('UIControls.done')} color={brand} onPress={() => input.current?.blur()} />
        )}
        {hasNumpad && !isReplaced && (
          <CoreView
            position="absolute"
            left={isEmpty ? -CARET_WIDTH : undefined}
            right={isEmpty ? undefined : -CARET_WIDTH}
            top={0.1 * height}
            testID="numpad-caret"
          >
            <FakeInputCursor height={0.8 * height} color={selectionColor} />
          </CoreView>
        )}
      </CoreView>
      <Affix {...affix} id={`${id}-suffix`} text={props.suffix} marginLeft={props.suffixGap} />
    </CoreView>
  );
});

const CARET_WIDTH = 2;
/** Of the font size. */
const DIGIT_WIDTH = 0.62;

/** The digits of each system that come with a minus. */
const signedKeyboard = Platform.OS === 'android' ? 'numeric' : 'numbers-and-punctuation';

/** Beneath the unit and the room around it. */
const Surroundings = ({ input }: { input: RefObject<TextInputInstance | null> }) => (
  <CoreView {...fillParent} accessible={false} role="none" tabIndex={-1} noPressFeedback onPress={() => input.current?.focus()} />
);

type TextBox = { height: number; fontStyle: TextStyle };

/** A field doesn't grow with its text; an unseen copy does. */
const WidthOfText = ({ id, height, fontStyle, children }: TextBox & { id?: string; children: ReactNode }) => (
  <Text id={id} aria-hidden numberOfLines={1} allowFontScaling={false} style={[fontStyle, { height, minWidth: 2, opacity: 0 }]}>
    {children}
  </Text>
);

type AffixProps = TextBox & { id: string; text: string; inputStyle: TextStyle } & Pick<CoreViewProps, 'marginLeft' | 'marginRight'>;

/** Drawn by a field as well, so that it stands on the number's baseline. */
const Affix = memo(({ id, text, height, fontStyle, inputStyle, ...margins }: AffixProps) =>
  text === '' ? null : (
    <CoreView {...margins} height={height} pointerEvents="none" aria-hidden>
      <WidthOfText {...{ id, height, fontStyle }}>{text}</WidthOfText>
      <TextInput value={text} editable={false} tabIndex={-1} allowFontScaling={false} style={inputStyle} />
    </CoreView>
  ),
);
