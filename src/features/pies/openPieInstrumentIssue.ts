import type { PieId, PieInstrumentIssue } from '@/core/schemas/pies';
import { instrumentIssueFlyout } from '@/features/instrument-page/instrumentIssueFlyouts';
import { useGetInstrumentIssueResolveAction } from '@/features/instruments/instrumentIssues';
import { canResolveInstrumentIssue, handleInstrumentIssueResolveAction } from './handleInstrumentIssueResolveAction';

type Issue = { pieId: PieId; ticker: string; issue: PieInstrumentIssue };

/** Says what is wrong with one of the pie's instruments, and what can be done about it. */
export async function openPieInstrumentIssue({ pieId, ticker, issue }: Issue): Promise<void> {
  const answer = await useGetInstrumentIssueResolveAction.execute({ path: { issueName: issue.name }, query: { ticker, pieId } });
  // Without an answer it can still be explained.
  const resolveAction = answer.ok ? answer.data.resolveAction : undefined;
  await instrumentIssueFlyout.open({
    ...{ pieId, ticker, issue },
    resolveActionConfig: resolveAction ? { resolveAction, hideActionButton: !canResolveInstrumentIssue(resolveAction) } : undefined,
    onActionPress: (action) => handleInstrumentIssueResolveAction({ resolveAction: action.resolveAction, pieId }),
  });
}
