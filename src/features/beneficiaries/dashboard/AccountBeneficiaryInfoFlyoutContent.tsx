/*
 * Explains beneficiaries with a title and a description, both translated. It takes no props and
 * keeps no state; the bottom padding is worked out from the safe area of its container.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';

export function AccountBeneficiaryInfoFlyoutContent() {
  const translate = useTranslate();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <PresentationView title={translate('beneficiaries.info.title')} subtitle={translate('beneficiaries.info.description')} />
    </CoreView>
  );
}
