/*
 * Puts the lending facts of one instrument into a scroll view of their own.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { ShareLendingFacts } from '../ShareLendingFacts';

export const InstrumentShareLendingOverview = ({ ticker }: { ticker: string }) => (
  <CoreScrollView>
    <ShareLendingFacts ticker={ticker} />
  </CoreScrollView>
);
