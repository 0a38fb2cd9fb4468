/*
 * Lets a date be chosen through the platform's dialog if openDatePicker exists, or else through
 * three lists for day, month and year. The dialog field keeps no state and shows the value it is
 * given. The part fields keep the unfinished choice themselves, narrow the lists by it and the
 * bounds, and report a date only when toDate can make one. In both, shake validates the fields, so
 * that empty ones show what is missing.
 */
import { type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { z } from 'zod';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { type CalendarDate, getCalendarDateParts, getToday, toCalendarDate, toDeviceDate } from '@/core/util/calendarDate';
import { closeDatePicker, openDatePicker } from '@/platform/dateDialog';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { type DateBounds, type DateChoice, changeDateChoice, getDateChoices, getLocalizedMonths, toDate } from '../datePicker/dateChoices';
import { useFontScale } from '../fontScale';
import type { CoreInputHandle } from '../inputs/CoreInputBase';
import { PickerField } from '../inputs/PickerField';
import { selectableList } from './selectableListFlyout';

type Props = DateBounds & {
  /** `shake` shows what is missing. */
  ref?: Ref<{ shake: () => void }>;
  label: string;
  value: CalendarDate | undefined;
  /** Nothing while a part is missing. */
  onChange: (date: CalendarDate | undefined) => void;
  /**
   * The part fields add their own name to it, as in "birth-day" for "birth".
   */
  testID?: string;
};

/**
 * A field without a choice has '' as its value, which this rejects.
 */
const required = z.string().min(1);

/** A date to choose: in the phone's own dialog or, where there is none, part by part. */
export const AdaptiveDateSelector = (props: Props) => (openDatePicker ? <DialogDateField {...props} /> : <DatePartFields {...props} />);

function DialogDateField({ ref, label, value, onChange, minimumDate, maximumDate, testID }: Props) {
  const { format } = useDateFormatter('custom', { day: 'numeric', month: 'long', year: 'numeric' });
  const field = useRef<CoreInputHandle>(null);
  useImperativeHandle(ref, () => ({ shake: () => void field.current?.validate({ scrollIntoView: false }) }));
  // The effect only returns closeDatePicker as its cleanup, so an open dialog closes when the
  // field unmounts.
  useEffect(() => closeDatePicker, []);
  // Today, or the allowed day that is nearest: a passport ends sooner than in twenty years.
  const start = [minimumDate, getToday(), maximumDate].toSorted()[1]!;
  // Opens at the value or, without one, at the middle of minimum, today and maximum once sorted.
  // If today lies after the maximum, the maximum is in the middle and is taken.
  const open = () =>
    openDatePicker?.({
      selectedDate: toDeviceDate(value ?? start),
      minimumDate: toDeviceDate(minimumDate),
      maximumDate: toDeviceDate(maximumDate),
      onDateSelected: (date) => onChange(toCalendarDate(date)),
    });
  return (
    <PickerField
      ref={field}
      borderRadius={10}
      label={label}
      value={value ? format(value) : ''}
      validation={required}
      onPress={open}
      testID={testID}
    />
  );
}

/**
 * Sets the order of the fields on the screen as well as that of their validation.
 */
const parts = ['day', 'month', 'year'] as const;
/** So that neither "September" nor "1990" breaks on a phone; large texts take several rows. */
const widths = { day: 8, month: 15, year: 10 };
type Part = (typeof parts)[number];

function DatePartFields({ ref, label, value, onChange, testID, ...bounds }: Props) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  // Enlarges the least width of the fields along with the text. At a scale of 1 day, month and
  // year ask for 68.8, 129 and 86, with gaps 303.8 in all; when the row is narrower they wrap.
  const fontScale = useFontScale();
  // Handles by part. React sets null when a field unmounts, and shake passes over those.
  const fields = useRef<Partial<Record<Part, CoreInputHandle | null>>>({});
  useImperativeHandle(ref, () => ({
    shake() {
      for (const part of parts) fields.current[part]?.validate({ scrollIntoView: false });
    },
  }));
  // Takes value on the first render only. A half-made choice has to live here, because the parent
  // hears undefined until it is complete.
  const [choice, setChoice] = useState<DateChoice>(() => (value ? getCalendarDateParts(value) : {}));
  const monthNames = useMemo(() => getLocalizedMonths(languageCode), [languageCode]);
  const { days, months, years } = getDateChoices(choice, bounds);
  const numbers: Record<Part, number[]> = { day: days, month: months, year: years };
  const labels: Record<Part, string> = { day: translate('Date.day'), month: translate('Date.month'), year: translate('Date.year') };
  // Months count from 1 and their names from 0, so month 1 reads the name at 0.
  const write = (part: Part, number: number) => (part === 'month' ? monthNames[number - 1]! : String(number));
  // Both calls use next, since choice still holds the old parts until the next render. The bounds
  // go in too, because a new month or year can change which other parts are allowed.
  const change = (part: Part, number: number) => {
    const next = changeDateChoice(choice, { [part]: number }, bounds);
    setChoice(next);
    onChange(toDate(next));
  };
  return (
    <CoreView role="group" aria-label={label} gap={5}>
      <CoreText.Caption>{label}</CoreText.Caption>
      <CoreView flexDirection="row" flexWrap="wrap" gap={10}>
        {parts.map((part) => (
          <CoreView key={part} flexGrow={widths[part]} flexBasis={widths[part] * 8.6 * fontScale}>
            <DatePartField
              ref={(handle) => void (fields.current[part] = handle)}
              label={labels[part]}
              items={numbers[part].map((number) => ({ id: String(number), title: write(part, number) }))}
              selectedId={choice[part]?.toString()}
              onSelect={(id) => change(part, Number(id))}
              testID={testID && `${testID}-${part}`}
            />
          </CoreView>
        ))}
      </CoreView>
    </CoreView>
  );
}

/**
 * The ids are the numbers of the parts written as strings; onSelect hands one back and change
 * turns it into a number again.
 */
type PartProps = {
  ref: Ref<CoreInputHandle>;
  label: string;
  items: readonly { id: string; title: string }[];
  selectedId: string | undefined;
  onSelect: (id: string) => void;
  testID?: string;
};

function DatePartField({ ref, label, items, selectedId, onSelect, testID }: PartProps) {
  const list = selectableList.useOpen(() => ({
    title: label,
    items,
    initialSelectedItemId: selectedId,
    insertInitialSelectedItemAtTop: false,
    onItemSelect: onSelect,
  }));
  // A selected id that is not among the items shows as empty, and so counts as missing on
  // validation.
  return (
    <PickerField
      ref={ref}
      validation={required}
      borderRadius={10}
      paddingLeft={12}
      paddingRight={12}
      label={label}
      value={items.find(({ id }) => id === selectedId)?.title ?? ''}
      // A day's field has no room for a word.
      placeholder=""
      onPress={list}
      testID={testID}
    />
  );
}
