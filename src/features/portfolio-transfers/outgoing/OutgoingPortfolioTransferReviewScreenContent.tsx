/*
 * Loads the transfer's details, shows the form they point to, and passes the customer's signature
 * on to the consent hook.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { PortfolioTransferPdfFormScreenFooter } from '../signature/PortfolioTransferPdfFormScreenFooter';
import { TransferForm } from '../signature/TransferForm';
import { useGetPortfolioTransferDetails } from '../transferEndpoints';
import type { OutgoingTransferParams } from './outgoingTransferScreens';
import { useConsentConsequence } from './useConsentConsequence';
import { useOnAcceptConsent, useOpenSubmitted } from './useOnAcceptConsent';

/** The form that the customer signs, and with which their holdings leave. */
export function OutgoingPortfolioTransferReviewScreenContent({ transferId, sourceUI }: ScreenProps<OutgoingTransferParams>) {
  const translate = useTranslate();
  const { data, isLoading, isLoadingWithNoData, refresh } = useGetPortfolioTransferDetails({ path: { id: transferId } });
  // All hooks run before the early returns below, as React needs the same hooks in the same order
  // on each render.
  const accept = useOnAcceptConsent({ transferId, sourceUI, direction: 'OUT', openSubmitted: useOpenSubmitted() });
  const consequence = useConsentConsequence();
  // Comes before the check of the form, or the first load would look like a missing form.
  if (isLoadingWithNoData) return <Loader />;
  // Covers a failed request as well as details without a form yet; a retry fetches the details
  // again.
  if (!data?.formUrl) return <Retry message={translate('portfolio-transfer.form.missing')} isLoading={isLoading} onRetry={refresh} />;
  return (
    <TransferForm
      url={data.formUrl}
      renderFooter={(isLoaded) => (
        <PortfolioTransferPdfFormScreenFooter isFormLoaded={isLoaded} consequence={consequence} onSigned={accept} />
      )}
    />
  );
}
