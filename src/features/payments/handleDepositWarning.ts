import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import type { DepositSourceUI } from '@/core/schemas/depositMethods';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';

/** Shows what the service wants a customer to know before a deposit. Whether they go on; also when it has no words for it. */
export function handleDepositWarning(warning: string, sourceUI: DepositSourceUI): Promise<boolean> {
  const title = translate(`deposit-warning.${warning}.title`);
  const subtitle = translate(`deposit-warning.${warning}.body`);
  const log = (event: string, more?: object) => AmplitudeLogger.logEvent(`deposit-warning-${event}`, { sourceUI, warning, ...more });
  if (!title || !subtitle) {
    log('failed-to-show', { missingTitle: !title, missingBody: !subtitle });
    return Promise.resolve(true);
  }
  return new Promise((resolve) => {
    const onDidClose = () => {
      log('closed');
      resolve(false);
    };
    const goOn = (close: () => void) => {
      log('button-pressed');
      resolve(true);
      close();
    };
    void presentationFlyout
      .open(
        {
          ImageComponent: WarningColorYellowImage,
          title,
          subtitle,
          primaryButton: { text: translate([`deposit-warning.${warning}.button`, 'UIControls.continue']), onPress: goOn },
        },
        { onDidOpen: () => log('shown'), onDidClose },
      )
      .then((isShown) => isShown || resolve(false));
  });
}
