/*
 * Shows a yellow warning image with a translated title and explanation, and leaves the buttons to
 * the flyout or screen around it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';

/** Says that money can't go out yet. */
export function WithdrawalActionRequired() {
  const t = useTranslate();
  return (
    <PresentationView
      ImageComponent={WarningColorYellowImage}
      title={t('UIControls.actionRequired')}
      subtitle={t('WithdrawStatus.notAllowed.description')}
    />
  );
}
