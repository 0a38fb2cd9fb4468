import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { useGetEquityHistoryExportedReports } from '../historyExportEndpoints';
import { NewExportRequestContent } from './NewExportRequestContent';
import { WaitingRequestContent } from './WaitingRequestContent';

/** One file is made at a time. */
export function EquityHistoryNewExportTab() {
  const { data } = useGetEquityHistoryExportedReports({});
  return (
    <CoreAnimations.FadeInOut
      flex={1}
      condition={data?.processingReportId === undefined}
      fadeInDuration={500}
      fadeOutDuration={500}
      FalseComponent={WaitingRequestContent}
    >
      <NewExportRequestContent />
    </CoreAnimations.FadeInOut>
  );
}
