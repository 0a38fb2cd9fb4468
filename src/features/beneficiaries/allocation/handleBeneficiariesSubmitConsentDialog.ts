import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { NewWarningBlueSmallImage } from '@/core/ui/images/outcomeImages';

/** Whether the customer agrees to what saving means. */
export const handleBeneficiariesSubmitConsentDialog = async (): Promise<boolean> =>
  (await ask(presentationFlyout, {
    ImageComponent: NewWarningBlueSmallImage,
    subtitle: translate('beneficiaries.adjust-allocation.submit-warning'),
    primaryButton: { text: translate('UIControls.iAgree'), onPress: (close) => close(true), testID: 'agree-button' },
    secondaryButton: { text: translate('UIControls.cancel'), onPress: (close) => close(false) },
  })) === true;
