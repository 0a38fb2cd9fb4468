/*
 * Keeps the values typed for a person and, apart from them, a flag per checked field telling
 * whether it is valid. The setters only dispatch to the reducer and check nothing: whoever
 * validates a field has to report the result through its own setter. All flags begin as false, so
 * an untouched form counts as invalid.
 */
import { useMemo, useReducer } from 'react';
import type { CustomerAddress } from '@/core/schemas/customer';
import type { CalendarDate } from '@/core/util/calendarDate';

type Fields = {
  firstName: string;
  lastName: string;
  birthday: CalendarDate | undefined;
  relationship: string;
  formattedAddressLine: string;
  address: CustomerAddress;
};
type Validations = Record<'firstName' | 'lastName' | 'birthday' | 'relationship' | 'address', boolean>;
type State = Fields & { validations: Validations };

/**
 * A union with one member per field, so a field goes only with a value of its own type: `birthday`
 * takes a date or undefined, not text.
 */
type Change<Values> = { [Field in keyof Values]: { field: Field; value: Values[Field] } }[keyof Values];
type Action = ({ type: 'setField' } & Change<Fields>) | ({ type: 'setValidation' } & Change<Validations>);

const initialState: State = {
  firstName: '',
  lastName: '',
  birthday: undefined,
  relationship: '',
  formattedAddressLine: '',
  address: {},
  validations: { firstName: false, lastName: false, birthday: false, relationship: false, address: false },
};

const formReducer = (state: State, { type, field, value }: Action): State =>
  type === 'setField' ? { ...state, [field]: value } : { ...state, validations: { ...state.validations, [field]: value } };

/** What has been said of a person so far. */
export function usePersonBeneficiaryForm() {
  const [formData, dispatch] = useReducer(formReducer, initialState);
  // Built once, as `dispatch` never changes, so the setters keep their identity between renders
  // and can stand in dependency lists.
  const formSetters = useMemo(() => {
    // The generic signature ties value to field; the cast is there because TypeScript can't match
    // the pair to one member of the union.
    const setField =
      <Field extends keyof Fields>(field: Field) =>
      (value: Fields[Field]) =>
        dispatch({ type: 'setField', field, value } as Action);
    const setValidation = (field: keyof Validations) => (value: boolean) => dispatch({ type: 'setValidation', field, value });
    return {
      setFirstName: setField('firstName'),
      setLastName: setField('lastName'),
      setBirthday: setField('birthday'),
      setRelationship: setField('relationship'),
      setFormattedAddressLine: setField('formattedAddressLine'),
      setAddress: setField('address'),
      setFirstNameIsValid: setValidation('firstName'),
      setLastNameIsValid: setValidation('lastName'),
      setBirthdayIsValid: setValidation('birthday'),
      setRelationshipIsValid: setValidation('relationship'),
      setAddressIsValid: setValidation('address'),
    };
  }, []);
  return { formData, formSetters };
}
