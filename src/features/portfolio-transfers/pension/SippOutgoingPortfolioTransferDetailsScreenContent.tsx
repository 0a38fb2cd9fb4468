import { useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useEventCallback, useOneAtATime } from '@/core/util/hooks';
import { createOnlyFlow } from '../incoming/createOnlyFlow';
import { useHasLeft } from '../incoming/useHasLeft';
import { type OutgoingTransferParams, sippOutgoingPortfolioTransferStrongerNudgeScreen } from '../outgoing/outgoingTransferScreens';
import { ListHeader, OutgoingTransferDetailsList } from '../outgoing/transferDetailsList';
import { useGetSippOutgoingPortfolioTransferStrongerNudge } from '../transferEndpoints';
import { useOpenOutgoingSippPortfolioTransferFormReviewScreen } from './openFormReview';

const begin = createOnlyFlow();

export function SippOutgoingPortfolioTransferDetailsScreenContent({ transferId, navigation }: ScreenProps<OutgoingTransferParams>) {
  const translate = useTranslate();
  const [isAsking, setIsAsking] = useState(false);
  const hasLeft = useHasLeft();
  const close = useEventCallback(() => navigation?.close());
  useEffect(() => begin(close), [close]);
  const review = useOpenOutgoingSippPortfolioTransferFormReviewScreen();
  // Asked ahead, so that the press finds the answer.
  useGetSippOutgoingPortfolioTransferStrongerNudge({ path: { transferId } });
  const goOn = useOneAtATime(async () => {
    setIsAsking(true);
    const nudge = await useGetSippOutgoingPortfolioTransferStrongerNudge.execute({ path: { transferId } });
    if (hasLeft.current) return;
    setIsAsking(false);
    // Whoever has a right to guidance is told of it, or doesn't go on.
    if (!nudge.ok) return nudge.error.handle();
    if (nudge.data.customerEligibleForStrongerNudge) await sippOutgoingPortfolioTransferStrongerNudgeScreen.open();
    else await review.open();
  });
  return (
    <OutgoingTransferDetailsList
      transferId={transferId}
      onNextPress={goOn}
      isNextLoading={isAsking || review.isLoading}
      renderHeader={(transfer) => <ListHeader title={translate('portfolio-transfer.out.details.title')} transfer={transfer} />}
    />
  );
}
