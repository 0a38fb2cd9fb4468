/*
 * Shows a last summary of a new pie with its first investment, and creates it on confirmation. The
 * orders prepared for the review are what is submitted, so the customer gets the amounts shown.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ReviewOrderContainer, ReviewOrderFooterContainer } from '@/core/ui/components/ReviewOrder';
import { CoreButton } from '@/core/ui/CoreButton';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { PieReviewSummary } from '@/features/pies/PieReviewSummary';
import { ReviewPieHeader } from '@/features/pies/ReviewPieHeader';
import { toRingSlices } from '../allocation/ringSlices';
import { createManualInvestPie } from '../new-pie/createPie';
import type { ManualInvestReviewParams } from './createPieScreens';

export function CreatePieManualInvestReviewScreenContent({
  actionReviewRequestData,
  totalAmount,
  icon,
  name,
  slices,
  navigation,
}: ScreenProps<ManualInvestReviewParams>) {
  const translate = useTranslate();
  const isHere = useIsMounted();
  const [isCreating, submit] = useBusy(async () => {
    // Creation takes the amount to buy as a change: an order of value 25 for a ticker becomes a
    // change of 25.
    const buys = actionReviewRequestData.valueOrders.map(({ ticker, value }) => ({ ticker, change: value }));
    // The check is passed as a function rather than a value, because the page may be gone by the
    // time the request has finished.
    const outcome = await createManualInvestPie(totalAmount, buys, isHere);
    // Only 'error' keeps the page open, so that confirming can be tried again. Any other outcome
    // closes it, unless it has already gone.
    if (outcome !== 'error' && isHere()) navigation?.close();
  });
  return (
    <ReviewOrderContainer title={translate('AutoInvest.create.ready')}>
      <ReviewPieHeader icon={icon} name={name} slices={toRingSlices(slices)} />
      <PieReviewSummary {...{ actionReviewRequestData, totalAmount }} actionType="invest" />
      <ReviewOrderFooterContainer>
        <CoreButton.Primary text={translate('UIControls.confirm')} onPress={submit} loading={isCreating} testID="submit-button" />
      </ReviewOrderFooterContainer>
    </ReviewOrderContainer>
  );
}
