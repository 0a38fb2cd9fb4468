/*
 * Draws the personal fields it is asked for, in the given order, and checks them together.
 * `usePersonalDetailsForm` judges the values on each render and returns `form`, the props of
 * `PersonalDetailsForm`. The inputs register themselves in the shared `handles` as they mount, and
 * `check()` goes through those to point at what is invalid. The values stay with the caller, who
 * merges each one-property change into them.
 */
import { isPossiblePhoneNumber } from 'libphonenumber-js/min';
import { type RefObject, useRef } from 'react';
import { z } from 'zod';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { AdaptiveDateSelector } from '@/core/ui/components/AdaptiveDateSelector';
import { CoreView } from '@/core/ui/CoreView';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { GreatestAge, LeastAge } from '@/core/util/ages';
import { type CalendarDate, addYears, getToday } from '@/core/util/calendarDate';
import { Predicates } from '@/core/util/predicates';
import { SelectorInput } from './SelectorInput';

export type PersonalDetails = {
  title?: string;
  gender?: string;
  firstName?: string;
  lastName?: string;
  birthday?: CalendarDate;
  phone?: string;
};

export type PersonalDetailsField = keyof PersonalDetails;

const isGiven = (text: string): boolean => text.trim() !== '';
/**
 * One rule for each field. It decides whether the form is complete and, for texts, when the input
 * shows its error, so the two can't disagree. A missing value is judged as an empty text.
 */
const isValid: { readonly [Field in PersonalDetailsField]: (text: string) => boolean } = {
  title: isGiven,
  gender: isGiven,
  firstName: Predicates.name,
  lastName: Predicates.name,
  birthday: isGiven,
  // No default country is given, so the number needs its '+' and country code; a national number
  // fails.
  phone: (text) => isPossiblePhoneNumber(text),
};

type Item = { id: string; title: string };
type Options = {
  /** In the order to ask. */
  fields: readonly PersonalDetailsField[];
  value: PersonalDetails;
  onChange: (change: PersonalDetails) => void;
  /**
   * Used only where `fields` has 'title'. If it is left out there, the list to choose from is
   * empty.
   */
  titles?: readonly Item[];
  genders?: readonly Item[];
};

export function usePersonalDetailsForm(options: Options) {
  const { fields, value } = options;
  // Keeps the order of `fields`. With 'firstName' and 'phone' asked and only a valid first name
  // given, this is ['phone']: `check()` shows that one field and returns false.
  const invalid = fields.filter((field) => !isValid[field](value[field] ?? ''));
  // A ref, so that inputs can register without causing a render.
  const handles: Handles = useRef({});
  return {
    form: { ...options, handles },
    isComplete: invalid.length === 0,
    /** Whether the customer may go on. If not, it shows what is missing. */
    check(): boolean {
      for (const field of invalid) handles.current[field]?.show();
      return invalid.length === 0;
    },
  };
}

type Handle = {
  /** What is wrong with it. */
  show: () => void;
  /** A text's alone. */
  focus?: () => void;
};
/**
 * An entry is null or absent while its input isn't mounted, which is why each use of one is
 * optional.
 */
type Handles = RefObject<Partial<Record<PersonalDetailsField, Handle | null>>>;

/**
 * The fields that the return key can move on to. Undefined is allowed in the type so that what
 * follows the last field can be looked up without a check.
 */
const texts: readonly (PersonalDetailsField | undefined)[] = ['firstName', 'lastName', 'phone'];

/** Who the customer is. */
export function PersonalDetailsForm({ fields, value, onChange, titles = [], genders = [], handles }: Options & { handles: Handles }) {
  const translate = useTranslate();
  // Registers an input that can show its error but takes no focus. When it unmounts, its handle is
  // null and the entry is cleared.
  const keep = (field: PersonalDetailsField, show: (() => void) | null | undefined) =>
    void (handles.current[field] = show ? { show } : null);

  const drawText = (field: 'firstName' | 'lastName' | 'phone', label: string) => {
    // Undefined after the last field. With 'firstName', 'birthday', 'phone' in that order, the
    // first name is followed by a date, so its return key says 'done' and doesn't skip ahead to
    // the phone.
    const next = fields[fields.indexOf(field) + 1];
    // The next handle is looked up at the moment of focusing, since the next input may not have
    // registered when this one is drawn.
    return (
      <TempFormInput
        key={field}
        inputType="string"
        ref={(handle: FormFieldHandle | null) =>
          void (handles.current[field] = handle && { show: () => handle.validate(false), focus: handle.focus })
        }
        returnKeyType={texts.includes(next) ? 'next' : 'done'}
        nextInputRef={{ current: { focus: () => next && handles.current[next]?.focus?.() } }}
        testID={`input-${field}`}
        label={label}
        value={value[field] ?? ''}
        onChange={(text) => onChange({ [field]: text })}
        shouldValidate
        isRequired
        maxLength={60}
        validations={[{ isValid: isValid[field], error: translate('Error.invalid') }]}
        keyboardType={field === 'phone' ? 'phone-pad' : 'default'}
        textContentType={({ firstName: 'givenName', lastName: 'familyName', phone: 'telephoneNumber' } as const)[field]}
      />
    );
  };
  const drawChoice = (field: 'title' | 'gender', label: string, items: readonly Item[]) => (
    <SelectorInput
      key={field}
      ref={(handle: CoreInputHandle | null) => keep(field, handle && (() => handle.validate({ scrollIntoView: false })))}
      testID={`input-${field}`}
      label={label}
      items={items}
      selectedItemId={value[field]}
      onValueChange={(id) => onChange({ [field]: id })}
      validation={z.string().min(1)}
    />
  );
  // Functions and not elements, so that only the fields asked for are built.
  const draw = {
    title: () => drawChoice('title', translate('personal-details.title'), titles),
    gender: () => drawChoice('gender', translate('personal-details.gender'), genders),
    firstName: () => drawText('firstName', translate('personal-details.first-name')),
    lastName: () => drawText('lastName', translate('personal-details.last-name')),
    phone: () => drawText('phone', translate('personal-details.phone')),
    // The ages swap places as dates: the greatest age gives the earliest birthday, the least age
    // the latest.
    birthday: () => (
      <AdaptiveDateSelector
        key="birthday"
        ref={(handle: ShakeableHandle | null) => keep('birthday', handle?.shake)}
        testID="input-birthday"
        label={translate('personal-details.birthday')}
        value={value.birthday}
        onChange={(birthday) => onChange({ birthday })}
        minimumDate={addYears(getToday(), -GreatestAge)}
        maximumDate={addYears(getToday(), -LeastAge)}
      />
    ),
  };
  return <CoreView gap={12}>{fields.map((field) => draw[field]())}</CoreView>;
}
