/*
 * Registers two CFD flyouts, one that breaks down a result and one about margin health. Their
 * contents are loaded lazily through dynamic imports, and each logs an event from onDidOpen.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { getPositionTicker } from '@/store/account/positions';

/**
 * sourceUI goes with every variant, while type decides whether a ticker, a positionId or nothing
 * more is needed.
 */
export type CfdResultBreakdownParams = { sourceUI: string } & (
  | { type: 'account' }
  | { type: 'instrument'; ticker: string }
  | { type: 'position'; positionId: string }
);

/** What a CFD result is made of. */
export const cfdResultBreakdownFlyout = registerFlyout<CfdResultBreakdownParams>({
  id: 'cfdResultBreakdown',
  header: { getTitle: (translate) => translate('cfd.result-breakdown.title') },
  content: lazy(() => import('./cfd/CfdResultBreakdownFlyoutContent').then((module) => module.CfdResultBreakdownFlyoutContent)),
  // The spread must come last: for 'instrument' its own ticker replaces the undefined above it,
  // and for 'position', which has no ticker param, the looked-up one stays.
  onDidOpen: (params) =>
    AmplitudeLogger.logEvent('cfd-result-breakdown-flyout-open', {
      ticker: params.type === 'position' ? getPositionTicker(params.positionId) : undefined,
      ...params,
    }),
});

/** Explains the margin's level and offers a deposit. */
export const cfdPortfolioMarginHealthFlyout = registerFlyout<{ sourceUI: string }>({
  id: 'cfdPortfolioMarginHealthFlyout',
  header: {},
  getLabel: (translate) => translate('label.margin-health'),
  content: lazy(() => import('./cfd/CfdPortfolioMarginHealthFlyoutContent').then((module) => module.CfdPortfolioMarginHealthFlyoutContent)),
  onDidOpen: (params) => AmplitudeLogger.logEvent('cfd-portfolio-margin-flyout-opened', params),
});
