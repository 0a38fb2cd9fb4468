/*
 * Opens a flyout on finding a charity's information, whose one button opens the register's address
 * from the build settings in the browser; neither the flyout nor the browser is waited for.
 */
import { translate } from '@/core/l10n/translate';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { settings } from '@/core/util/buildSettings';
import { openUrlInBrowser } from '@/core/util/openUrl';

export function openBeneficiaryCharityRegistrationNumberInfoFlyout(): void {
  void presentationFlyout.open({
    subtitle: translate('beneficiaries.find-charity-information.subtitle'),
    primaryButton: {
      text: translate('beneficiaries.find-charity-information.visit-register'),
      icon: 'external-link',
      onPress: () => void openUrlInBrowser(settings.charityRegisterUrl),
    },
  });
}
