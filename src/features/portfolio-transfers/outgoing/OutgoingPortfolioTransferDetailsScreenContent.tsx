/*
 * Shows an outgoing transfer's details under a header with its ISA subscriptions, and leads on to
 * the review.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { type OutgoingTransferParams, outgoingPortfolioTransferReviewScreen } from './outgoingTransferScreens';
import { ListHeader, OutgoingTransferDetailsList, Subscriptions } from './transferDetailsList';

/**
 * The list finds the transfer by its id and hands it to renderHeader, so the subscriptions come
 * from the same record as the rows. Both params are passed on unchanged to the review.
 */
export function OutgoingPortfolioTransferDetailsScreenContent({ transferId, sourceUI }: ScreenProps<OutgoingTransferParams>) {
  const translate = useTranslate();
  return (
    <OutgoingTransferDetailsList
      transferId={transferId}
      onNextPress={() => outgoingPortfolioTransferReviewScreen.open({ transferId, sourceUI })}
      renderHeader={(transfer) => (
        <ListHeader title={translate('portfolio-transfer.out.details.title')} transfer={transfer}>
          <Subscriptions
            currentIsaTaxYear={transfer.currentIsaTaxYearSubscription}
            previousIsaTaxYears={transfer.previousIsaTaxYearsSubscription}
          />
        </ListHeader>
      )}
    />
  );
}
