import { getCountryNameFromCode } from '@/core/l10n/countries';
import type { Translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { DocumentImage } from '@/core/ui/images/identityImages';

/** Whether the customer agrees that they came by themselves: in some countries nobody may have invited them. */
export async function waitForReverseSolicitationAgreement(countryCode: string, translate: Translate): Promise<boolean> {
  const answer = await ask(presentationFlyout, {
    ImageComponent: DocumentImage,
    subtitle: translate('signup.reverse-solicitation.message', { country: getCountryNameFromCode(countryCode, translate) }),
    primaryButton: { text: translate('UIControls.iAgree'), onPress: (close) => close(true) },
  });
  return answer === true;
}
