import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PieId } from '@/core/schemas/pies';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { EmptyArray } from '@/core/util/empty';
import { continuePress } from '@/core/util/unansweredPresses';
import { DEFAULT_MIN_INSTRUMENT_BUY, getMinInstrumentBuy } from '@/features/instruments/pieCreationLimits';
import { selectPieInvestWithdraw } from './invest-withdraw/pieInvestWithdrawSlice';
import { extractPieSlicesWithoutTradingInfo } from './pieFacts';
import { fetchPieMinInvestmentFromSlices, findSmallestSliceByShare } from './pieInvestmentLimits';
import { useGetPieInvestLimitsFromSlices } from './pieOrderEndpoints';
import { getPie } from './pieStore';

type Slices = readonly { ticker: string; expectedShare: number }[];

export type PieMinInvestmentFlyoutParams = {
  titleKey: string;
  descriptionKey: string;
  /** What one slice must get. */
  minInstrumentBuy: number;
  pieSlices: Slices;
};

export const pieMinInvestmentFlyout = registerFlyout<PieMinInvestmentFlyoutParams>({
  id: 'pieMinInvestment',
  header: { getTitle: (translate, { titleKey }) => translate(titleKey) },
  content: lazy(() => import('./invest-withdraw/PieMinInvestmentFlyoutContent').then((module) => module.PieMinInvestmentFlyoutContent)),
  async onWillOpen({ pieSlices }) {
    const limits = await continuePress(coverWhileSlow(fetchPieMinInvestmentFromSlices(pieSlices)));
    if (limits?.ok === false) limits.error.handle();
    return { continue: limits?.ok !== false };
  },
});

type Source =
  | { sourceUI: 'pie-cash-holding-item' | 'pie'; pieId: PieId }
  | { sourceUI: 'adjust-allocation' | 'review-pie' | 'create-pie-manual-invest' | 'pie-invest'; pieSlices: Slices }
  | { sourceUI: 'invest' | 'withdraw' };

const minimum = {
  titleKey: 'AutoInvest.minimumInvestmentRequired.title',
  descriptionKey: 'AutoInvest.minimumInvestmentRequired.description',
};

function getParams(source: Source): PieMinInvestmentFlyoutParams {
  if (source.sourceUI === 'pie' || source.sourceUI === 'pie-cash-holding-item') {
    return {
      titleKey: 'AutoInvest.details.cash',
      descriptionKey: 'AutoInvest.details.cashDescription.v3',
      minInstrumentBuy: getMinInstrumentBuy(),
      pieSlices: extractPieSlicesWithoutTradingInfo(getPie(source.pieId)) ?? EmptyArray,
    };
  }
  if ('pieSlices' in source) {
    const { sourceUI, pieSlices } = source;
    if (sourceUI === 'adjust-allocation' || sourceUI === 'review-pie')
      return { ...minimum, minInstrumentBuy: getMinInstrumentBuy(), pieSlices };
    const percent = findSmallestSliceByShare(pieSlices);
    const limits = percent === undefined ? null : useGetPieInvestLimitsFromSlices.getData({ body: { percent } });
    return { ...minimum, minInstrumentBuy: limits?.instrumentMin ?? DEFAULT_MIN_INSTRUMENT_BUY, pieSlices };
  }
  const state = getReduxState(selectPieInvestWithdraw);
  return {
    ...minimum,
    minInstrumentBuy: state.open ? state.minInstrumentTradeValue : 0,
    pieSlices: (state.open && extractPieSlicesWithoutTradingInfo(getPie(state.pieId))) || EmptyArray,
  };
}

/** Says how much a pie takes at least, and why. */
export function openPieMinInvestFlyout(source: Source): void {
  AmplitudeLogger.logEvent('pie-min-investment-info-tap', { sourceUI: source.sourceUI });
  void pieMinInvestmentFlyout.open(getParams(source));
}
