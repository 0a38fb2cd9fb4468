/*
 * Lists the issues of one instrument as tiles and reports a press to the caller with the ticker
 * and the issue; tiles are keyed by issue name, so a name must not occur twice in the list.
 */
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { InstrumentIssueTile } from '@/core/ui/components/InstrumentIssueTile';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import type { MultipleInstrumentIssuesFlyoutParams } from '../instrumentIssueFlyouts';

export function MultipleInstrumentIssuesFlyoutContent({ ticker, issues, onIssuePress }: MultipleInstrumentIssuesFlyoutParams) {
  return (
    <CoreView gap={10} paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {issues.map((issue) => (
        <InstrumentIssueTile key={issue.name} issue={issue} ticker={ticker} onPress={() => onIssuePress(ticker, issue)} />
      ))}
    </CoreView>
  );
}
