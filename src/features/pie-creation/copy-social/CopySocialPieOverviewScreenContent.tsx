import { useState } from 'react';
import type { ScreenProps } from '@/core/layout/screenProps';
import { delay } from '@/core/util/time';
import { SharedPieScreenContent } from '@/features/social/SharedPieScreenContent';
import { convertSocialPieSliceToPieSliceWithoutTradingInfo } from '@/features/social/socialPies';
import { copySocialPieFlyout } from '../copySocialPieFlyout';
import { type CopySocialPieOverviewParams, copySocialPieAdjustAllocationScreen } from './copySocialPieScreens';
import { prepareCreatePieStateForCopySocialPieAdjustAllocation } from './prepareCopyOfSocialPie';

export function CopySocialPieOverviewScreenContent({
  id,
  name,
  slices,
  averageAnnualReturn,
  lastUpdated,
}: ScreenProps<CopySocialPieOverviewParams>) {
  const { open, isLoading } = copySocialPieAdjustAllocationScreen.useOpen();
  const [isPreparing, setIsPreparing] = useState(false);
  const copy = async () => {
    const startLoader = () => {
      setIsPreparing(true);
      return () => setIsPreparing(false);
    };
    const pie = { id, name, lastUpdated, slices: slices.map(convertSocialPieSliceToPieSliceWithoutTradingInfo) };
    // The flyout leaves first.
    const [isReady] = await Promise.all([prepareCreatePieStateForCopySocialPieAdjustAllocation(pie, { startLoader }), delay(300)]);
    if (isReady) await open();
  };
  return (
    <SharedPieScreenContent
      pieId={id}
      originalPieSlices={slices}
      originalPieLastUpdated={lastUpdated}
      originalAverageAnnualReturn={averageAnnualReturn}
      shouldGoToComments={false}
      source="create-pie"
      ctaTextLocalizationKey="label.select-pie"
      onCtaPress={() => void copySocialPieFlyout.open({ pieId: id, onButtonPress: () => void copy() })}
      isCtaLoading={isPreparing || isLoading}
    />
  );
}
