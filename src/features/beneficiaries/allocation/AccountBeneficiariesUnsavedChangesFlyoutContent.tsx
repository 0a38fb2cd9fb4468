/*
 * Asks whether to stay or to discard the unsaved changes, and answers the opener with 'discard' or
 * with nothing. Nothing means staying, so a failed discard closes that way too and the customer
 * keeps their edits.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { useBusy } from '@/core/util/hooks';
import { useDiscardBeneficiaryChanges } from '../beneficiaryEndpoints';

type Props = FlyoutContentProps<{ hasNewcomers: boolean }, 'discard'>;

export function AccountBeneficiariesUnsavedChangesFlyoutContent({ hasNewcomers, close }: Props) {
  const translate = useTranslate();
  const [isDiscarding, discard] = useBusy(async () => {
    // Changed shares and removals live only in the editor until saved, so dropping them needs no
    // request. Newcomers are already stored, which is why their presence alone calls the service.
    const result = hasNewcomers ? await useDiscardBeneficiaryChanges.execute({}) : undefined;
    if (result && !result.ok) {
      close();
      return result.error.handle();
    }
    close('discard');
  });
  return (
    <>
      <PresentationView
        title={translate('beneficiaries.unsaved-changes.title')}
        subtitle={translate(hasNewcomers ? 'beneficiaries.unsaved-changes.newcomers' : 'beneficiaries.unsaved-changes.description')}
      />
      <FlyoutActions
        primaryButton={{ text: translate('beneficiaries.unsaved-changes.stay'), onPress: () => close(), disabled: isDiscarding }}
        secondaryButton={{
          text: translate('beneficiaries.unsaved-changes.discard'),
          loading: isDiscarding,
          onPress: discard,
          testID: 'discard-changes',
        }}
      />
    </>
  );
}
