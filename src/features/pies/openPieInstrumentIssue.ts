import type { PieId, PieInstrumentIssue } from '@/core/schemas/pies';
import { awaitBriefly } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { instrumentIssueFlyout } from '@/features/instrument-page/instrumentIssueFlyouts';
import { useGetInstrumentIssueResolveAction } from '@/features/instruments/instrumentIssues';
import {
  canResolveInstrumentIssue,
  changesPie,
  handleInstrumentIssueResolveAction,
} from './instrument-issues/handleInstrumentIssueResolveAction';

type Issue = {
  /** None while it is being made. */
  pieId?: PieId;
  ticker: string;
  issue: PieInstrumentIssue;
  /** Whether its slices or shares are being changed where this is asked: a second such screen on top would be undone by the first. */
  isChangingPie?: boolean;
  /** Once the customer is back from what may have mended it. */
  onDidResolve?: () => void;
};

/** Says what is wrong with one of the pie's instruments, and what can be done about it. */
export async function openPieInstrumentIssue({ pieId, ticker, issue, isChangingPie = false, onDidResolve }: Issue): Promise<void> {
  const payload = { path: { issueName: issue.name }, query: { ticker, pieId } };
  const answer = await continuePress(awaitBriefly(useGetInstrumentIssueResolveAction.execute(payload)));
  // Without an answer it can still be explained.
  const resolveAction = answer?.ok ? answer.data : undefined;
  const canResolve = resolveAction && canResolveInstrumentIssue(resolveAction) && !(isChangingPie && changesPie(resolveAction));
  await instrumentIssueFlyout.open({
    ...{ pieId, ticker, issue },
    resolveActionConfig: resolveAction ? { resolveAction, hideActionButton: !canResolve } : undefined,
    async onActionPress(action) {
      await handleInstrumentIssueResolveAction({ resolveAction: action.resolveAction, pieId });
      onDidResolve?.();
    },
  });
}
