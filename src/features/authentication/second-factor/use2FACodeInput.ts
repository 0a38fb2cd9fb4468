import { useRef, useState } from 'react';
import type { CodeInputHandle } from './CodeInput';
import type { TwoFactorQuestion } from './twoFactorQuestion';

/** What the customer types as an answer. A refused code leaves the field empty. */
export function use2FACodeInput(question: TwoFactorQuestion) {
  const input = useRef<CodeInputHandle>(null);
  const [{ code, isCodeFullyEntered }, setEntered] = useState({ code: '', isCodeFullyEntered: false });
  const isSubmittingCode = question.useState() === 'checking';
  const [isRefused, setIsRefused] = useState(false);

  const submitCode = async (authenticationCode = code) => {
    setIsRefused(false);
    const next = await question.answer({ authenticationCode });
    setIsRefused(next === 'refused');
    // An app has another code by the next try; a device goes on showing the same one.
    if (next === 'refused' || (next === 'asking' && question.demand.authenticationType === 'otp')) input.current?.reset();
    if (next === 'refused') input.current?.shake();
  };
  return {
    input,
    code,
    isCodeFullyEntered,
    isSubmittingCode,
    isRefused,
    onCodeChange(nextCode: string, isValid: boolean) {
      setEntered({ code: nextCode, isCodeFullyEntered: isValid });
      // The last digit sends it.
      if (isValid) void submitCode(nextCode);
    },
    submitCode: () => (isCodeFullyEntered ? submitCode() : input.current?.shake('entry')),
  };
}
