import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ReviewOrderContainer, ReviewOrderFooterContainer } from '@/core/ui/components/ReviewOrder';
import { CoreButton } from '@/core/ui/CoreButton';
import { useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { confirmPieActionConsents } from '@/features/pies/confirmPieActionConsents';
import { PieReviewSummary } from '@/features/pies/PieReviewSummary';
import { ReviewPieHeader } from '@/features/pies/ReviewPieHeader';
import { createManualInvestPie } from '../createPie';
import type { ManualInvestReviewParams } from '../createPieScreens';
import { toRingSlices } from '../ringSlices';

export function CreatePieManualInvestReviewScreenContent({
  actionReviewRequestData,
  totalAmount,
  icon,
  name,
  slices,
  navigation,
}: ScreenProps<ManualInvestReviewParams>) {
  const translate = useTranslate();
  const [isCreating, setIsCreating] = useState(false);
  const isHere = useIsMounted();
  const submit = useOneAtATime(async () => {
    setIsCreating(true);
    const buys = actionReviewRequestData.valueOrders.map(({ ticker, value }) => ({ ticker, change: value }));
    const isConfirmed = await confirmPieActionConsents({
      tickers: buys.map(({ ticker }) => ticker),
      actionType: 'invest',
      isWanted: isHere,
    });
    if (isConfirmed && (await createManualInvestPie(totalAmount, buys)) !== 'error') navigation?.close();
    setIsCreating(false);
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
