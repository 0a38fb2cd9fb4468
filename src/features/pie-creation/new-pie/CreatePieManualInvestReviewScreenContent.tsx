/*
 * Shows what a first deposit will buy and, on confirmation, has createManualInvestPie make and
 * fund the pie. The data arrives as screen parameters, fixed when the review was opened, so the
 * amounts confirmed are those on display.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ReviewOrderContainer } from '@/core/ui/components/ReviewOrder';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { PieReviewSummary } from '@/features/pies/PieReviewSummary';
import { ReviewPieFooter } from '@/features/pies/ReviewPieFooter';
import { ReviewPieHeader } from '@/features/pies/ReviewPieHeader';
import { toRingSlices } from '../allocation/ringSlices';
import { createManualInvestPie } from './createPie';
import type { ManualInvestReviewParams } from './createPieScreens';
import { useMadePieText } from './useMadePieText';

export function CreatePieManualInvestReviewScreenContent({
  actionReviewRequestData,
  totalAmount,
  icon,
  name,
  slices,
  navigation,
}: ScreenProps<ManualInvestReviewParams>) {
  const translate = useTranslate();
  const madePieText = useMadePieText();
  const isHere = useIsMounted();
  // The busy flag drives the footer's loading state for as long as the creation runs.
  const [isCreating, submit] = useBusy(async () => {
    // The review calls the amount of an order "value"; createManualInvestPie takes it as "change".
    const buys = actionReviewRequestData.valueOrders.map(({ ticker, value }) => ({ ticker, change: value }));
    const outcome = await createManualInvestPie(totalAmount, buys, isHere);
    // After an error the screen stays, so the customer can confirm again. Any other outcome closes
    // it, but only if it is still mounted, since the customer may have left meanwhile.
    if (outcome !== 'error' && isHere()) navigation?.close();
  });
  return (
    <ReviewOrderContainer title={translate('AutoInvest.create.ready')}>
      <ReviewPieHeader icon={icon} name={name} slices={toRingSlices(slices)} />
      <PieReviewSummary {...{ actionReviewRequestData, totalAmount }} actionType="invest" />
      <ReviewPieFooter description={madePieText} onPress={submit} loading={isCreating} testID="submit-button" />
    </ReviewOrderContainer>
  );
}
