/*
 * Lets a date of birth be typed into a transparent text field that lies over a row of drawn
 * symbols. The digits belong to the caller: a change goes through `readTypedDigits` to
 * `onInputChange` and returns as `dateInput`, from which the field's text, the symbols and the
 * validity are derived while rendering. The only state kept here is whether an error is due early.
 * The button and the keyboard's submit both lead to `goOn`, which hands over the date or points
 * out what is wrong.
 */
import { useEffect, useId, useRef, useState } from 'react';
import { TextInput, type TextInputInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { runAfterInteractions } from '@/core/layout/interactions';
import type { CalendarDate } from '@/core/util/calendarDate';
import { Shakeable, useShakeableRef } from '../animations/Shakeable';
import { CoreScrollView } from '../CoreScrollView';
import { CoreText } from '../CoreText';
import { CoreView, fillParent } from '../CoreView';
import { getAutofillProps } from '../inputs/autofill';
import { useCaretAtEnd } from '../inputs/useCaretAtEnd';
import { describeError } from '../inputs/useField';
import type { ColorCode } from '../palettes';
import { useColors } from '../theme';
import { useAnnouncement } from '../useAnnouncement';
import { type BirthdayInput, DateInputConfig, checkBirthday, readTypedDigits } from './birthdayInput';
import { BirthdayInputCursor, DATE_PART_SYMBOL_HEIGHT, DATE_PART_SYMBOL_WIDTH } from './BirthdayInputCursor';

type Props = {
  /** Empty while nothing has been typed. */
  dateInput: BirthdayInput;
  /**
   * Gets the whole input after a change, not just the new digit. Unless the caller passes it back
   * as `dateInput`, the field stays as it was.
   */
  onInputChange: (input: BirthdayInput) => void;
  /**
   * Called from `goOn` alone, with a date that passed the check. Typing the last digit doesn't
   * call it.
   */
  onComplete: (date: CalendarDate) => void;
  /** For somebody who may be a child. */
  disableAgeValidation?: boolean;
  /** "Next" by default. */
  nextButtonText?: string;
};

/** A screen's content, on which a date of birth is typed digit by digit. */
export function BirthdayInputContent({ dateInput, onInputChange, onComplete, disableAgeValidation, nextButtonText }: Props) {
  const translate = useTranslate();
  const field = useRef<TextInputInstance>(null);
  const caret = useCaretAtEnd(dateInput.length);
  const shakeable = useShakeableRef();
  const [isErrorDue, setIsErrorDue] = useState(false);
  // `DateInputConfig` has one entry for each digit; the slashes are only drawn and don't count.
  const isComplete = dateInput.length === DateInputConfig.length;
  const result = checkBirthday(dateInput, { ignoresAge: disableAgeValidation });
  // An unfinished date is invalid too, so its error waits until all digits are there or the
  // customer tries to go on. Otherwise the first digit would already bring a message.
  const error = 'errorKey' in result && (isComplete || isErrorDue) ? translate(result.errorKey) : '';
  const errorId = useId();
  useAnnouncement(error);

  // Focusing waits until running interactions are over. The cleanup cancels it if the screen goes
  // away before that.
  useEffect(() => runAfterInteractions(() => field.current?.focus()).cancel, []);

  // The button is merely faded while the date is invalid, so a press still arrives here and can be
  // answered with an explanation.
  const goOn = () => {
    if ('date' in result) return onComplete(result.date);
    // Matters for an unfinished date; the error of a complete one is on display already.
    setIsErrorDue(true);
    shakeable.current?.shake();
    field.current?.focus();
  };
  const title = translate('DateOfBirth.title');
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, alignItems: 'center', paddingHorizontal: 20, paddingTop: 60, gap: 20 }}
      bottomActionsProps={{
        primaryButton: { text: nextButtonText ?? translate('UIControls.next'), faded: !('date' in result), onPress: goOn },
      }}
    >
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
        {title}
      </CoreText.Heading>
      <Shakeable ref={shakeable}>
        {!isComplete && <BirthdayInputCursor inputLength={dateInput.length} />}
        <DateSymbols input={dateInput} />
        <TextInput
          ref={field}
          aria-label={title}
          {...describeError({ error: error || undefined, errorId })}
          testID="birthday-input"
          value={dateInput.join('')}
          {...caret}
          onChangeText={(text) => {
            // Typing takes back the early error of an unfinished date until the next attempt. A
            // complete but wrong date shows its error regardless, through `isComplete`.
            setIsErrorDue(false);
            onInputChange(readTypedDigits(text));
          }}
          onSubmitEditing={goOn}
          keyboardType="number-pad"
          {...getAutofillProps('none')}
          caretHidden
          allowFontScaling={false}
          // The digits stand in their own places beneath.
          style={{
            ...fillParent,
            color: 'transparent',
            fontSize: 1,
            outlineWidth: 0,
            outlineStyle: 'solid',
            ...{ caretColor: 'transparent' },
          }}
        />
      </Shakeable>
      <CoreText.DescriptionLight id={errorId} role="alert" textAlign="center" lineHeight="compact" color="negative" minHeight={20}>
        {error}
      </CoreText.DescriptionLight>
    </CoreScrollView>
  );
}

/**
 * Draws the typed digits, and letters for the places still open. It is hidden from screen readers,
 * which have the text field above it.
 */
function DateSymbols({ input }: { input: BirthdayInput }) {
  const translate = useTranslate();
  const { text1, altIcon } = useColors();
  const letters = translate('DateOfBirth.letters');
  return (
    <CoreView flexDirection="row" aria-hidden>
      {DateInputConfig.flatMap(({ type }, index) => {
        // Undefined from the first open place on. The checks below ask for just that, so a typed 0
        // counts as a digit.
        const digit = input[index];
        const symbol = <DateSymbol key={index} value={String(digit ?? letters[index])} color={digit === undefined ? altIcon : text1} />;
        // A slash goes wherever the type changes, but not before the first place: with the types
        // a, a, b it stands before index 2. The order of the parts thus comes from
        // `DateInputConfig` alone, and the translated letters must follow the same order, one per
        // digit.
        const startsPart = index > 0 && DateInputConfig[index - 1]!.type !== type;
        // The slash takes its part's type as key, which can't collide with the numeric keys of the
        // digits. A type must therefore form a single run.
        return startsPart ? [<DateSymbol key={type} value="/" color={altIcon} />, symbol] : [symbol];
      })}
    </CoreView>
  );
}

/** One of the ten places of a date that is typed digit by digit. */
export const DateSymbol = ({ value, color }: { value: string; color: ColorCode }) => (
  <CoreView width={DATE_PART_SYMBOL_WIDTH} height={DATE_PART_SYMBOL_HEIGHT} alignItems="center" justifyContent="center">
    <CoreText.Heading plain monospacedDigits textAlign="center" lineHeight={DATE_PART_SYMBOL_HEIGHT} color={color} allowFontScaling={false}>
      {value}
    </CoreText.Heading>
  </CoreView>
);
