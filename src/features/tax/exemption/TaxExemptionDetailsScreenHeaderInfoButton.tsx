/*
 * An icon button for the header that opens the explanation of the exemption; its label gives
 * screen readers a name for the icon.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { taxExemptionInfoScreen } from '../taxExemptionScreens';

export const TaxExemptionDetailsScreenHeaderInfoButton = () => (
  <CoreButton.Icon
    icon="info"
    iconSize={24}
    aria-label={useTranslate()('Accessibility.info')}
    onPress={taxExemptionInfoScreen.useOpen()}
    testID="tax-exemption-info"
  />
);
