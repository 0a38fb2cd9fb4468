/*
 * Shows the form inputs in their variants: text fields, pickers, older form fields and amount
 * inputs. Small wrappers hold the value of each text, country and amount input, while the section
 * itself holds the values of the e-mail, monthly amount and tax id fields. Refs link the section
 * to the fields, to move from one input to the next, to scroll and to validate when Check is
 * pressed.
 */
import { type ComponentType, type Ref, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { z } from 'zod';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { AmountInput, type AmountInputProps } from '@/core/ui/inputs/AmountInput';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import type { CoreInputHandle, CoreInputProps } from '@/core/ui/inputs/CoreInputBase';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { PickerField } from '@/core/ui/inputs/PickerField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { LegacyFormInput } from '@/core/ui/legacy/LegacyFormInput';

const noop = () => {};
const required = z.string().min(1);
/**
 * One letter fails with the message given here, 2 to 40 characters pass, and a longer name fails
 * with zod's own message.
 */
const name = z.string().min(2, 'Please enter at least two letters').max(40);

/**
 * Input chooses the variant to draw, and text is only the starting value; the rest is passed on to
 * that variant.
 */
type Given = Partial<CoreInputProps> & { Input: ComponentType<CoreInputProps>; text?: string };

/**
 * Holds the value so that each use needs only a label and options. The spread comes before value
 * and onChange, so callers can replace the margin but not the link to the state. A ref arrives as
 * an ordinary prop and travels on with the others.
 */
function Text({ Input, text = '', ...props }: Given) {
  const [value, setValue] = useState(text);
  return <Input marginBottom={14} {...props} value={value} onChange={setValue} />;
}

/**
 * The same pattern for numbers: amount is only the starting value, undefined leaves the input
 * without one, and callers may override the placeholder and the fraction digits.
 */
function Amount({ amount, ...props }: Partial<AmountInputProps> & { amount?: number }) {
  const [value, setValue] = useState(amount);
  return <AmountInput placeholder="0" minimumFractionDigits={0} maximumFractionDigits={2} {...props} value={value} onChange={setValue} />;
}

/**
 * The id equals the title, so the chosen id can be shown in the field directly.
 */
const countries = ['Germany', 'Ireland', 'Spain', 'United Kingdom'].map((title) => ({ id: title, title }));

/**
 * Starts with an empty string, which fails the required rule until a country is picked. The ref is
 * passed to the field so that the Check button can validate it from outside.
 */
function Country({ ref }: { ref: Ref<CoreInputHandle> }) {
  const [country, setCountry] = useState('');
  // The list opens with the current country selected and writes the choice straight back to state.
  const list = selectableList.useOpen(() => ({
    title: 'Country',
    items: countries,
    initialSelectedItemId: country,
    onItemSelect: setCountry,
  }));
  return <PickerField ref={ref} label="Country" value={country} validation={required} onPress={list} marginBottom={14} />;
}

export function InputsSection() {
  const first = useRef<CoreInputHandle>(null);
  // The target of the first input's nextInputRef, which links the two name fields.
  const second = useRef<CoreInputHandle>(null);
  const country = useRef<CoreInputHandle>(null);
  // Handed to the tax id field, which is set to scroll on focus and needs the surrounding scroll
  // view for that.
  const scrollView = useRef<ScrollViewInstance>(null);
  const email = useRef<FormFieldHandle>(null);
  const sum = useRef<FormFieldHandle>(null);
  const [address, setAddress] = useState('');
  // Two characters, fewer than the field's minLength of 6, so it starts out with a value that is
  // too short.
  const [taxId, setTaxId] = useState('12');
  const [deposit, setDeposit] = useState<number>();
  // The amount inputs at the end use their index as key, which works because the list is fixed and
  // never reordered. They cover an empty amount, an estimate, a negative percentage, a positive
  // sign and a large sum with scaling thresholds.
  return (
    <CoreScrollView ref={scrollView} contentContainerStyle={{ padding: 20 }}>
      <Text ref={first} Input={CoreInput.Outlined} label="First name" validation={name} nextInputRef={second} textContentType="givenName" />
      <Text ref={second} Input={CoreInput.Outlined} label="Last name" text="Lovelace" validation={name} textContentType="familyName" />
      <Country ref={country} />
      <PickerField label="Investment goal" value="Saving for a home, and for what comes after" onPress={noop} marginBottom={14} />
      <PickerField label="Tax residence" value="Ireland" disabled onPress={noop} marginBottom={14} />
      <Text Input={CoreInput.Outlined} label="Account number" text="12345678" editable={false} />
      <Text Input={CoreInput.Filled} label="Nickname" />
      <Text Input={CoreInput.Underlined} label="Pie name" text="Rainy days" />
      <Text Input={CoreInput.Outlined} label="Note" multiline maxNumberOfLines={3} text={'Two lines\nof text'} />
      <TempFormInput
        ref={email}
        inputType="string"
        label="E-mail"
        value={address}
        onChange={setAddress}
        shouldValidate
        isRequired
        keyboardType="email-address"
        textContentType="emailAddress"
        validations={[{ error: 'Please check this address', isValid: (text) => text.includes('@') }]}
      />
      <TempFormInput
        ref={sum}
        inputType="amount"
        label="Monthly amount"
        currency="GBP"
        value={deposit}
        onChange={setDeposit}
        shouldValidate
        isRequired
        maximumFractionDigits={2}
        containerStyle={{ marginTop: 14 }}
      />
      <LegacyFormInput
        label="Tax id"
        value={taxId}
        onChange={setTaxId}
        shouldValidate
        minLength={6}
        scrollToOnFocus
        scrollViewRef={scrollView}
      />
      <CoreButton.Secondary
        text="Check"
        marginTop={20}
        marginBottom={20}
        onPress={() => {
          // The calls don't depend on each other's results, so one invalid field doesn't keep the
          // next from being checked. The optional chaining skips a field that isn't mounted.
          first.current?.validate({ scrollIntoView: false });
          country.current?.validate({ scrollIntoView: false });
          // These two refs have another handle type, whose validate takes a boolean and not an
          // options object.
          email.current?.validate(false);
          sum.current?.validate(false);
        }}
      />
      {[
        { currency: 'GBP' },
        { currency: 'EUR', amount: 1234.5, estimated: true },
        { percent: true, sign: 'input', color: 'auto', amount: -5 } as const,
        { currency: 'GBP', sign: 'positive', color: 'auto', amount: 250 } as const,
        {
          currency: 'GBP',
          amount: 98765.43,
          scalingThresholds: [
            [6, 0.8],
            [9, 0.6],
          ],
        } as const,
      ].map((props, index) => (
        <Amount key={index} aria-label="Amount" {...props} />
      ))}
      <CoreText.Caption textAlign="center" marginTop={10}>
        Type into any of them
      </CoreText.Caption>
    </CoreScrollView>
  );
}
