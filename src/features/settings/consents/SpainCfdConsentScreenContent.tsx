import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { FormPage } from '@/core/ui/pages/FormPage';
import { useAcceptSpanishCfdConsent } from '../consentScreens';
import { calculateMatchPercentageForStrings } from './calculateMatchPercentageForStrings';

/** Room for a slip of the finger. */
const LEAST_MATCH = 90;

export function SpainCfdConsentScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const [text, setText] = useState('');
  const { execute, isLoading } = useAcceptSpanishCfdConsent();
  const statement = translate('consents.spain-cfd.disclaimer.statement');
  const isWritten = calculateMatchPercentageForStrings(text.trim().replace(/\s+/g, ' '), statement) >= LEAST_MATCH;
  const noteSaved = useAskBeforeLosing(() => text.trim() !== '');
  const submit = async () => {
    const result = await execute({});
    if (!result.ok) return result.error.handle();
    noteSaved();
    navigation?.close();
  };
  return (
    <FormPage
      title={translate('consents.spain-cfd.disclaimer.question')}
      description={translate('consents.spain-cfd.disclaimer.description')}
      missing={isWritten ? undefined : translate('consents.spain-cfd.disclaimer.missing')}
      button={{ text: translate('UIControls.confirm'), loading: isLoading, onPress: submit }}
    >
      <CoreView backgroundColor="altBackground" borderRadius={15} padding={15}>
        <CoreText.ContentStrong testID="spain-cfd-statement">{statement}</CoreText.ContentStrong>
      </CoreView>
      <CoreInput.Outlined
        testID="input-spain-cfd-statement"
        label={translate('consents.spain-cfd.disclaimer.label')}
        value={text}
        onChange={setText}
        multiline
        maxNumberOfLines={6}
      />
    </FormPage>
  );
}
