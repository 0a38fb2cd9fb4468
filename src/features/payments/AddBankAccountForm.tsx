/*
 * Collects an account number and, where the format needs one, a bank code. The hook owns the
 * texts, the chosen format and the refs, and works out at each render whether the input is valid;
 * the component draws the fields from that state. A parent spreads the hook's state into the
 * component and calls validate when the customer submits, which either hands over the account or
 * makes the fields show their errors.
 */
import { type RefObject, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { BankAccountInputType } from '@/core/schemas/depositMethods';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { BankAccountValidations, getIsAccountNumberValid, resolveBankAccountInputType } from './bank-account/bankAccountValidations';

type FormState = {
  inputTypes: readonly BankAccountInputType[];
  /**
   * A position in inputTypes, not an id; the segmented control translates between the two.
   */
  selectedInfoDescriptorIndex: number;
  setSelectedInfoDescriptorIndex: (index: number) => void;
  /** What the chosen format asks for; none while no format is known. */
  inputType: BankAccountInputType | undefined;
  accountNumber: string;
  setAccountNumber: (text: string) => void;
  code: string;
  setCode: (text: string) => void;
  accountNumberInputRef: RefObject<FormFieldHandle | null>;
  codeInputRef: RefObject<FormFieldHandle | null>;
};

/** A bank account that is typed in. Whether it is valid always goes by the format that is chosen now. */
export function useAddBankAccountForm({
  inputTypes,
  sepaCountryCodes,
}: {
  inputTypes: readonly BankAccountInputType[];
  sepaCountryCodes: readonly string[];
}) {
  const [selectedInfoDescriptorIndex, setSelectedInfoDescriptorIndex] = useState(0);
  const [accountNumber, setAccountNumber] = useState('');
  const [code, setCode] = useState('');
  const accountNumberInputRef = useRef<FormFieldHandle>(null);
  const codeInputRef = useRef<FormFieldHandle>(null);
  // Spaces alone don't count as something to lose. The caller gets noteSaved to call once the
  // input is stored.
  const noteSaved = useAskBeforeLosing(() => [accountNumber, code].some((text) => text.trim()));
  // Undefined when the service offers no formats, which also leaves inputType undefined and the
  // form invalid.
  const chosen = inputTypes[selectedInfoDescriptorIndex];
  // The typed number and the SEPA countries go into this, so what is asked for can differ from the
  // chosen format and change while the customer types.
  const inputType = chosen && resolveBankAccountInputType(chosen, accountNumber, sepaCountryCodes);
  // Without a code to ask for this is true, also when no format is known; the check for inputType
  // in the next line keeps that case invalid.
  const isCodeValid = !inputType?.code || BankAccountValidations[inputType.code](code);
  const isValid = inputType !== undefined && getIsAccountNumberValid(inputType, accountNumber) && isCodeValid;
  const state: FormState = {
    inputTypes,
    selectedInfoDescriptorIndex,
    setSelectedInfoDescriptorIndex,
    inputType,
    accountNumber,
    setAccountNumber,
    code,
    setCode,
    accountNumberInputRef,
    codeInputRef,
  };
  return {
    ...state,
    isValid,
    noteSaved,
    /** Hands over what is to be sent, or shows what is wrong. */
    validate(onValid: (account: { iban: string; swiftCode?: string }) => unknown): unknown {
      // The number goes out as iban whatever the format. The code is sent just if the format asks
      // for one: a code typed under one format stays in state after a switch to a format without
      // it, and swiftCode is then undefined.
      if (isValid) return onValid({ iban: accountNumber, swiftCode: inputType.code && code });
      // Reached with invalid input: both fields are told to validate so that each can show its
      // error. The code field may not be on screen, and its ref is then null.
      accountNumberInputRef.current?.validate(false);
      codeInputRef.current?.validate(false);
      return undefined;
    },
  };
}

/**
 * Joins both parts, so two formats with the same kind of account number but different codes stay
 * apart. It serves as segment id and as part of the translation key; the control finds a format by
 * the first match, so the combinations need to be unique.
 */
const getFormatId = ({ accountNumber, code }: BankAccountInputType) => `${accountNumber}${code ?? ''}` as const;

/**
 * The number field leads on to the code field where there is one and submits otherwise. The code
 * field is keyed by its kind, so another kind mounts a new field, while the typed text lives on in
 * the form state.
 */
export function AddBankAccountForm({ onSubmit, editable, ...form }: FormState & { onSubmit: () => void; editable: boolean }) {
  const t = useTranslate();
  const { inputType, inputTypes } = form;
  if (!inputType) return <CoreText.ContentLight textAlign="center">{t('NewBankAccount.no-options')}</CoreText.ContentLight>;
  // The segment must be marked by the format as listed; the id of the resolved inputType might
  // match no segment. The index is sure to hit, since the hook yields an inputType just when there
  // is a format at that index.
  const chosen = inputTypes[form.selectedInfoDescriptorIndex]!;
  // Goes to both fields, so with a sort code the account number is typed on the number pad as
  // well.
  const keyboardType = inputType.code === 'SORT' ? 'number-pad' : undefined;
  // Keeps the keyboard from correcting or completing a number that has to be entered exactly.
  const native = { autoCapitalize: 'characters', autoCorrect: false, autoComplete: 'off' } as const;
  return (
    <CoreView gap={12}>
      {inputTypes.length > 1 && (
        <TavoSegmentedControl
          segments={inputTypes.map((type) => ({
            id: getFormatId(type),
            value: t([`payments.bank-account.format.${getFormatId(type)}`, `payments.bank-account.format.${type.accountNumber}`]),
          }))}
          selectedSegmentId={getFormatId(chosen)}
          onValueChanged={(id) => form.setSelectedInfoDescriptorIndex(inputTypes.findIndex((type) => getFormatId(type) === id))}
        />
      )}
      <TempFormInput
        inputType="string"
        ref={form.accountNumberInputRef}
        label={t(`payments.bank-account.${inputType.accountNumber}`)}
        value={form.accountNumber}
        onChange={form.setAccountNumber}
        shouldValidate
        isRequired
        validations={[
          { isValid: (text) => getIsAccountNumberValid(inputType, text), error: t('payments.bank-account.account-number-invalid') ?? '' },
        ]}
        keyboardType={keyboardType}
        returnKeyType={inputType.code ? 'next' : 'done'}
        nextInputRef={inputType.code ? form.codeInputRef : undefined}
        onSubmit={inputType.code ? undefined : onSubmit}
        editable={editable}
        disableAutoFill
        nativeTextInputProperties={native}
        testID="bank-account-number"
      />
      {inputType.code && (
        <TempFormInput
          key={inputType.code}
          inputType="string"
          ref={form.codeInputRef}
          label={t(`payments.bank-account.${inputType.code}`)}
          value={form.code}
          onChange={form.setCode}
          shouldValidate
          isRequired
          validations={[
            { isValid: BankAccountValidations[inputType.code], error: t(`payments.bank-account.${inputType.code}.invalid`) ?? '' },
          ]}
          keyboardType={keyboardType}
          returnKeyType="done"
          onSubmit={onSubmit}
          editable={editable}
          disableAutoFill
          nativeTextInputProperties={native}
          testID="bank-account-code"
        />
      )}
    </CoreView>
  );
}
