import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import type { Translate } from '@/core/l10n/translate';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PieId, PieInstrumentIssue } from '@/core/schemas/pies';
import type { InstrumentIssueResolveAction } from '@/features/instruments/instrumentIssues';
import { getInstrument, useInstrument } from '@/features/instruments/instrumentsStore';

// The service may know issues that have no texts here yet.

export const getInstrumentIssueTitle = (translate: Translate, { name }: PieInstrumentIssue): string =>
  translate([`instrument.issue.${name}.title`, 'instrument.issue.other.title']) ?? '';

export function useInstrumentIssueDescription({
  ticker,
  isPieSpecific,
  issue: { name },
}: {
  ticker: string;
  isPieSpecific: boolean;
  issue: PieInstrumentIssue;
}): string | undefined {
  const translate = useTradingTypeSpecificTranslate();
  const values = { instrument: useInstrument(ticker)?.shortName ?? ticker };
  const general = [`instrument.issue.${name}.description`, 'instrument.issue.other.description'];
  return translate(isPieSpecific ? [`instrument.issue.${name}.description.pie`, ...general] : general, values);
}

export type InstrumentIssueFlyoutParams = {
  ticker: string;
  issue: PieInstrumentIssue;
  pieId?: PieId;
  resolveActionConfig?: { resolveAction: InstrumentIssueResolveAction; hideActionButton?: boolean; isActionDisabled?: boolean };
  onActionPress: (action: { resolveAction: InstrumentIssueResolveAction; ticker: string }) => void;
};

export const instrumentIssueFlyout = registerFlyout<InstrumentIssueFlyoutParams>({
  id: 'instrumentIssue',
  header: { getTitle: (translate, { issue }) => ({ text: getInstrumentIssueTitle(translate, issue), numberOfLines: 2 }) },
  content: lazy(() => import('./notices/InstrumentIssueFlyoutContent').then((module) => module.InstrumentIssueFlyoutContent)),
});

export type MultipleInstrumentIssuesFlyoutParams = {
  ticker: string;
  issues: readonly PieInstrumentIssue[];
  onIssuePress: (ticker: string, issue: PieInstrumentIssue) => void;
};

/** @public */
export const multipleInstrumentIssuesFlyout = registerFlyout<MultipleInstrumentIssuesFlyoutParams>({
  id: 'multipleInstrumentIssues',
  header: {
    getTitle: (translate, { ticker }) =>
      translate('instrument.multiple-issues-flyout.title', { instrument: getInstrument(ticker)?.shortName ?? ticker }),
  },
  content: lazy(() =>
    import('./notices/MultipleInstrumentIssuesFlyoutContent').then((module) => module.MultipleInstrumentIssuesFlyoutContent),
  ),
});
