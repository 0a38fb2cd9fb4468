import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { FormPage } from '@/core/ui/pages/FormPage';
import { useBusy } from '@/core/util/hooks';
import { toLatinDigits } from '@/core/util/text';
import { useCheckHandOverNumber } from '../documentHandOverEndpoints';

const LENGTH = 4;

type Props = { secret: string; onRight: (number: string) => void; onRefused: () => unknown };

/** Whoever got the link from a stranger has no computer that shows a number, and reads here who would get the document. */
export function HandOverNumber({ secret, onRight, onRefused }: Props) {
  const t = useTranslate();
  const [number, setNumber] = useState('');
  const isComplete = number.length === LENGTH;
  const [isChecking, check] = useBusy(async () => {
    if (!isComplete) return;
    const result = await useCheckHandOverNumber.execute({ body: { secret, number } });
    if (result.ok) return onRight(number);
    if (result.error.type === 'WrongHandOverNumber') setNumber('');
    result.error.handle();
    await onRefused();
  });
  return (
    <FormPage
      title={t('identity-verification.send-document.number.title')}
      description={t('identity-verification.send-document.number.description')}
      missing={isComplete ? undefined : t('identity-verification.send-document.number.missing')}
      button={{ text: t('UIControls.next'), loading: isChecking, onPress: check }}
    >
      <CoreInput.Outlined
        label={t('identity-verification.send-document.number.label')}
        value={number}
        onChange={(text) => setNumber(toLatinDigits(text).replace(/\D/g, '').slice(0, LENGTH))}
        editable={!isChecking}
        keyboardType="number-pad"
        disableAutofill
        onSubmitEditing={check}
        testID="hand-over-number-input"
      />
    </FormPage>
  );
}
