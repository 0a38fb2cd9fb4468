/*
 * Keeps a field's value and validity for the form around it, while the judging stays with the
 * field, which is reached through the ref.
 */
import { useRef, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';

/** The state of one field that judges its value itself. */
export function useInputWithValidationState<Input extends { validate: () => boolean }>(initialValue = '', initialIsValid = false) {
  const ref = useRef<Input>(null);
  const [value, handleChange] = useState(initialValue);
  const [isValid, handleValidChange] = useState(initialIsValid);
  // Gives undefined while no field is mounted, which a condition treats like a refusal.
  const validate = useEventCallback(() => ref.current?.validate());
  // Leaves isValid as it is until handleValidChange is called.
  const reset = useEventCallback(() => handleChange(''));
  return { ref, value, handleChange, isValid, handleValidChange, validate, reset };
}
