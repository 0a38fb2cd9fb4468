import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { showToast } from '@/core/ui/components/showToast';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { useOneAtATime } from '@/core/util/hooks';
import { useDisableCashIsaInterest } from '../disableCashIsaInterest';

/** The customer decides again afterwards whether to close. */
export function DisableCashIsaInterestFlyoutContent({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  const isLoading = useDisableCashIsaInterest.useIsLoading();
  const disable = useOneAtATime(async () => {
    const result = await useDisableCashIsaInterest.execute({});
    if (!result.ok) return result.error.handle();
    close();
    showToast(translate('close-account.interest-off'));
  });
  return (
    <PresentationFlyoutContent
      close={close}
      ImageComponent={WarningColorBlueImage}
      title={translate('close-account.fail.cash-isa-interest.title')}
      subtitle={translate('close-account.fail.cash-isa-interest.description')}
      primaryButton={{ text: translate('close-account.keep'), disabled: isLoading, faded: isLoading, onPress: () => close() }}
      secondaryButton={{ text: translate('close-account.disable-interest'), loading: isLoading, onPress: () => void disable() }}
    />
  );
}
