/*
 * Heads the list of beneficiaries with their number, and opens the explanatory flyout when the
 * title is pressed.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { Collapsible } from '@/core/ui/animations/Collapsible';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { accountBeneficiaryInfoFlyout } from './beneficiaryFlyouts';

/**
 * With 0 the header is collapsed, though it still renders the singular text; 1 shows that text,
 * and 3 shows the plural with its number.
 */
export function BeneficiariesListTitle({ numOfBeneficiaries }: { numOfBeneficiaries: number }) {
  const translate = useTranslate();
  return (
    <Collapsible collapsed={numOfBeneficiaries === 0}>
      <GroupHeader
        title={
          numOfBeneficiaries > 1
            ? translate('beneficiaries.list-title', { number: numOfBeneficiaries })
            : translate('beneficiaries.list-title.one')
        }
        titleIcon="info"
        onTitlePress={accountBeneficiaryInfoFlyout.useOpen()}
      />
    </Collapsible>
  );
}
