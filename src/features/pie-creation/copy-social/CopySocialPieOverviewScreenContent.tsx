/*
 * Shows a community pie and prepares a copy of it. Selecting checks the account, then opens the
 * flyout; agreeing there fills the creation store and opens the allocation screen. A given
 * lastUpdated marks a copy as of an earlier day, which decides whose slices are used.
 */
import { useState } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { getFetchSocialPieLoader, selectIsLoading } from '@/core/centralStore/loaders';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { ServerTime } from '@/core/util/serverTime';
import { delay } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { SharedPieScreenContent } from '@/features/social/SharedPieScreenContent';
import { convertSocialPieSliceToPieSliceWithoutTradingInfo, useSocialPie } from '@/features/social/socialPies';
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
  // Only a copy as of an earlier day is offered what has changed since. Any other holds what the original does by now.
  const isAsOfEarlier = lastUpdated !== undefined;
  const now = useSocialPie(id);
  // Until then it may be as a list knew it.
  const isFetching = useReduxState(selectIsLoading(getFetchSocialPieLoader(id)));
  // What changes while the customer looks at it isn't in the copy.
  const openedAt = useOnce(ServerTime.now());
  // Promise.all waits for the slower of the two: a preparation of 100 ms still takes 300, one of
  // 900 takes 900.
  const copy = useEventCallback(async () => {
    // Returns the function that ends the loading, so whoever starts it can also stop it.
    const startLoader = () => {
      setIsPreparing(true);
      return () => setIsPreparing(false);
    };
    // With lastUpdated given, the slices passed in are copied even if the original has changed.
    // Otherwise the present ones are, or those passed in while the pie isn't known yet.
    const copied = isAsOfEarlier ? slices : (now?.slices ?? slices);
    const pie = {
      id,
      name: now?.name ?? name,
      lastUpdated: lastUpdated ?? openedAt,
      slices: copied.map(convertSocialPieSliceToPieSliceWithoutTradingInfo),
    };
    // The flyout leaves first.
    const [isReady] = await continuePress(
      Promise.all([prepareCreatePieStateForCopySocialPieAdjustAllocation(pie, { startLoader }), delay(300)]),
    );
    // The allocation screen reads its slices from the store and draws nothing without them, so it
    // opens only after a successful preparation.
    if (isReady) await open();
  });
  const select = async () => {
    // Checked before the flyout, so nobody agrees to a copy that the account can't go on with.
    if (!(await continuePress(ensureAccountHasUnrestrictedTrading()))) return;
    await copySocialPieFlyout.open({ pieId: id, onButtonPress: () => void copy() });
  };
  // Earlier slices and return are handed over only for a dated copy. The button shows loading
  // through fetching, preparing and opening alike.
  return (
    <SharedPieScreenContent
      pieId={id}
      originalPieSlices={isAsOfEarlier ? slices : undefined}
      originalPieLastUpdated={lastUpdated}
      originalAverageAnnualReturn={isAsOfEarlier ? averageAnnualReturn : undefined}
      shouldGoToComments={false}
      source="create-pie"
      ctaTextLocalizationKey="label.select-pie"
      onCtaPress={select}
      isCtaLoading={isPreparing || isLoading || isFetching}
    />
  );
}
