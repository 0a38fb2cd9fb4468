import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';

/** Whether the customer goes on in spite of the warning. Who closes it has gone back. */
export const confirmWarning = async (message: string): Promise<boolean> =>
  (await ask(presentationFlyout, {
    ImageComponent: WarningColorBlueImage,
    subtitle: message,
    primaryButton: { text: translate('UIControls.goBack'), testID: 'inconsistency-back-button', onPress: (close) => close(false) },
    secondaryButton: { text: translate('UIControls.continue'), testID: 'inconsistency-next-button', onPress: (close) => close(true) },
  })) === true;
