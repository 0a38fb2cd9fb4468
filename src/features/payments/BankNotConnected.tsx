import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';
import { type ConnectionPurpose, getConnectionRefusalText } from './connectBank';

type Props = { reason: string; purpose: ConnectionPurpose; onBack: () => void };

/** The body of a screen that says why a bank wasn't connected. */
export function BankNotConnected({ reason, purpose, onBack }: Props) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: translate('UIControls.back'), onPress: onBack, testID: 'back-button' } }}
    >
      <PresentationView
        ImageComponent={WarningColorYellowImage}
        title={translate('UIControls.unableToConnect')}
        subtitle={getConnectionRefusalText(reason, purpose, translate)}
      />
    </CoreScrollView>
  );
}
