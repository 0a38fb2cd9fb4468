/*
 * Turns the reason for a failed bank connection, together with what the connection was for, into a
 * warning page with a single button back. It keeps no state; the wording comes from
 * getConnectionRefusalText and leaving is up to the parent.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { type ConnectionPurpose, getConnectionRefusalText } from './connectBank';

type Props = { reason: string; purpose: ConnectionPurpose; onBack: () => void };

/** The body of a screen that says why a bank wasn't connected. */
export function BankNotConnected({ reason, purpose, onBack }: Props) {
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={WarningColorYellowImage}
      title={translate('UIControls.unableToConnect')}
      subtitle={getConnectionRefusalText(reason, purpose, translate)}
      primaryButton={{ text: translate('UIControls.back'), onPress: onBack, testID: 'back-button' }}
    />
  );
}
