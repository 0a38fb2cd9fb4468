/*
 * Fetches one payment by its id and passes it to the shared details section, or offers a retry.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { Retry } from '@/core/ui/Retry';
import { useGetInstrumentShareLendingPaymentDetails } from '../shareLendingPayments';
import { ShareLendingInstrumentPaymentDetailsSection } from './ShareLendingInstrumentPaymentDetailsSection';

/** What one instrument earned on a day. */
export function InstrumentShareLendingPaymentDetailsScreenContent({ paymentId }: { paymentId: string }) {
  const { data, isLoading, isLoadingWithNoData, refresh } = useGetInstrumentShareLendingPaymentDetails({ path: { id: paymentId } });
  // Data already held stays on screen even if a refresh fails. During the first load the section
  // draws its own placeholders.
  if (!data && !isLoadingWithNoData) return <Retry isLoading={isLoading} onRetry={refresh} />;
  return (
    <CoreScrollView>
      <ShareLendingInstrumentPaymentDetailsSection sectionType="instrument" paymentDetails={data} />
    </CoreScrollView>
  );
}
