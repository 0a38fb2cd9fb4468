/*
 * Puts an info icon with an accessibility label in place, and a press opens the FAQ at the entry
 * on SIPP beneficiaries.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { faqScreen } from '@/features/support/faqScreen';

export const AccountBeneficiariesInfoButton = () => (
  <CoreButton.Icon
    icon="info"
    iconSize={24}
    aria-label={useTranslate()('Accessibility.info')}
    onPress={faqScreen.useOpen({ id: 'sipp-beneficiaries' })}
  />
);
