/*
 * Opens the first row's details from components that render nothing themselves. Each one reads its
 * account's first holding and first pending order and leaves it to usePortfolioDetachedOpen to
 * pick between them and to wait until loading is over. The chosen row then comes back to the
 * function from useOpenRow, which opens an instrument or a pie.
 */
import { useBoundScreenOpener, useLayoutRoute } from '@/core/layout/layoutContexts';
import { getOpenScreens } from '@/core/layout/places';
import { useValueDidUpdate } from '@/core/util/hooks';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { pieScreen } from '@/features/pies/pieScreen';
import { useHasPendingPieNavigation } from '@/features/pies/piesSlice';
import { getHasPie, usePiesCount } from '@/features/pies/pieStore';
import { useCfdPortfolioOpenPositionGroups, usePortfolioTabPendingOrderGroups } from '../holdings/groups';
import { useCryptoPortfolioInvestmentItems, useEquityPortfolioInvestmentItems } from '../holdings/investmentItems';
import {
  useIsCfdPortfolioInitiallyLoading,
  useIsCryptoPortfolioInitiallyLoading,
  useIsEquityPortfolioInitiallyLoading,
} from '../holdings/loading';
import type { PieItem } from '../holdings/portfolioItems';
import { usePortfolioDetachedOpen } from './usePortfolioColumns';

// Each shows the portfolio's first row in the column beside the list.

type Row = { ticker: string } | PieItem;

/**
 * The presence of a ticker tells an instrument from a pie, so a pie row must not gain a field of
 * that name. The behaviour is passed on as it comes: 'fill' for the automatic opening, 'reset'
 * when the caller asks for the first row again.
 */
function useOpenRow(): (row: Row, behaviour: 'fill' | 'reset') => void {
  const openInstrument = useBoundScreenOpener(instrumentScreen.open);
  const openPie = useBoundScreenOpener(pieScreen.open);
  return (row, behaviour) =>
    'ticker' in row
      ? void openInstrument({ ticker: row.ticker, sourceUI: 'portfolio', mode: 'trading', shouldShowEnjoyingTheApp: false }, { behaviour })
      : void openPie({ pieId: row.pie.id, sourceUI: 'portfolio', shouldSelectInitialTab: true }, { behaviour });
}

export function EquityPortfolioTabScreenDetachedOpener(): null {
  // An empty list leaves this undefined, which the hook below takes as no row of that kind.
  const [investment] = useEquityPortfolioInvestmentItems().investments;
  const [order] = usePortfolioTabPendingOrderGroups();
  const isLoading = useIsEquityPortfolioInitiallyLoading();
  // The hook stands before the || on purpose: the other way round it would be skipped while
  // loading, and React needs the same hooks in each render.
  const isHeldBack = useHasPendingPieNavigation() || isLoading;
  const openFirst = usePortfolioDetachedOpen(investment, order, 'investments', 'pendingOrders', useOpenRow(), isHeldBack);
  const place = useLayoutRoute()?.place;
  // The first open screen is passed over; the others must all be screens of pies that the store no
  // longer has. One instrument or one living pie is enough to leave the column as it is. With no
  // place or nothing beside, the empty list counts as true.
  const showsOnlyGonePie = () => {
    const [, ...beside] = place ? getOpenScreens([place]) : [];
    return beside.every(({ screenId, params }) => screenId === pieScreen.id && !getHasPie(params.pieId as number));
  };
  // Only a falling count matters: from 3 to 2 the column is checked, from 2 to 3 it is not. With
  // no previous count the 0 stands in, so the first value is never a fall.
  useValueDidUpdate(usePiesCount(), (count, previous = 0) => count < previous && showsOnlyGonePie() && openFirst());
  return null;
}

export function CryptoPortfolioDetachedScreenOpener(): null {
  const [investment] = useCryptoPortfolioInvestmentItems().investments;
  const [order] = usePortfolioTabPendingOrderGroups();
  usePortfolioDetachedOpen(investment, order, 'investments', 'pendingOrders', useOpenRow(), useIsCryptoPortfolioInitiallyLoading());
  return null;
}

/**
 * Position groups take the place of investments here, so the folding and order of the
 * 'cfdPositions' section decide whether a position or an order comes first.
 */
export function CfdPortfolioDetachedScreenOpener(): null {
  const [position] = useCfdPortfolioOpenPositionGroups();
  const [order] = usePortfolioTabPendingOrderGroups();
  usePortfolioDetachedOpen(position, order, 'cfdPositions', 'pendingOrders', useOpenRow(), useIsCfdPortfolioInitiallyLoading());
  return null;
}
