import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import type { Translate } from '@/core/l10n/translate';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { type PieId, PieIdSchema, type PieInstrumentIssue, PieInstrumentIssueSchema } from '@/core/schemas/pies';
import { getInstrument, useInstrument } from './instrumentsStore';

const ResolveActionSchema = z.object({
  name: z.string(),
  context: z.object({ subclasses: z.array(z.string()).optional() }).optional(),
});
export type InstrumentIssueResolveAction = z.infer<typeof ResolveActionSchema>;

export const InstrumentIssuesResolveActionResponseSchema = z.object({ resolveAction: ResolveActionSchema.nullish() });

/** What the customer can do about it, if anything. */
export const useGetInstrumentIssueResolveAction = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentIssueResolveAction',
      method: 'GET',
      path: '/rest/autoinvest/v1/instrument-issues/:issueName/resolve-action',
      payload: { path: { issueName: z.string() }, query: { ticker: z.string(), pieId: PieIdSchema.optional() } },
      response: InstrumentIssuesResolveActionResponseSchema,
    },
  },
});

/** By ticker, what keeps instruments from being held in a pie, or is worth knowing first. */
export const useGetInstrumentsIssues = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsIssues',
      method: 'POST',
      path: '/rest/autoinvest/v1/instrument-issues/search',
      payload: { body: z.object({ tickers: z.array(z.string()) }) },
      response: z.record(z.string(), z.array(PieInstrumentIssueSchema).optional()),
    },
  },
  options: { staleAfterMs: 0 },
});

export const getInstrumentIssueTitle = (translate: Translate, { name }: PieInstrumentIssue): string =>
  translate(`instrument.issue.${name}.title`) ?? '';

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
  return isPieSpecific
    ? translate([`instrument.issue.${name}.description.pie`, `instrument.issue.${name}.description`], values)
    : translate(`instrument.issue.${name}.description`, values);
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
  shouldAvoidKeyboard: false,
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
  shouldAvoidKeyboard: false,
});
