import { useEffect, useRef } from 'react';
import type { CellController } from '@/core/layout/cellOverrides';
import { useIsDetached } from '@/core/layout/layoutContexts';
import type { PortfolioSection } from '@/core/schemas/portfolioSettings';
import { useEventCallback } from '@/core/util/hooks';
import { useHasInstruments } from '@/features/instruments/instrumentsStore';
import type { PortfolioLayout } from '../invest/equityPortfolioTab';
import { selectIsPortfolioSectionCollapsed, usePortfolioSectionsStore } from '../sections/portfolioSections';

/** Without anything to list, the list has the window to itself. */
export function useAdjustPortfolioColumns(
  layout: PortfolioLayout,
  isFullWidth: boolean,
  left: CellController,
  right: CellController,
): void {
  const isCollapsed = layout !== 'multi-column' || isFullWidth;
  useEffect(() => {
    left.setMaxSize({ empty: Number.MAX_SAFE_INTEGER, 'single-column': 600, 'multi-column': 'default' as const }[layout]);
    left.hideSeparators(layout === 'empty' || isFullWidth);
    right.collapse(isCollapsed);
    right.hideSeparators(isCollapsed);
  }, [layout, isFullWidth, isCollapsed, left, right]);
}

/** None, when the list has lost its neighbour while it loaded: the placeholder that would fade was another one. */
export function usePortfolioFadeInDuration(isInitiallyLoading: boolean, layout: PortfolioLayout): 0 | undefined {
  const layoutAtStart = useRef<PortfolioLayout>(undefined);
  if (isInitiallyLoading) layoutAtStart.current ??= layout;
  useEffect(() => {
    if (!isInitiallyLoading) layoutAtStart.current = undefined;
  }, [isInitiallyLoading]);
  return layoutAtStart.current === 'multi-column' && layout === 'single-column' ? 0 : undefined;
}

/** The row that stands first on display: a folded section gives way to an open one. */
function useFirstRow<A, B>(a: A | undefined, b: B | undefined, sectionA: PortfolioSection, sectionB: PortfolioSection): A | B | undefined {
  const isBFirst = usePortfolioSectionsStore((state) => {
    const isACollapsed = selectIsPortfolioSectionCollapsed(state, sectionA);
    const isBCollapsed = selectIsPortfolioSectionCollapsed(state, sectionB);
    const isBBefore = state.sections.indexOf(sectionB) < state.sections.indexOf(sectionA);
    return (!isBCollapsed && isACollapsed) || (isBBefore && (!isBCollapsed || isACollapsed));
  });
  const hasInstruments = useHasInstruments();
  if (!hasInstruments) return undefined;
  return a !== undefined && b !== undefined ? (isBFirst ? b : a) : (a ?? b);
}

/** Shows the first row's details beside the list, once there are any and nothing else was opened there. The result does so anyway. */
export function usePortfolioDetachedOpen<A, B>(
  a: A | undefined,
  b: B | undefined,
  sectionA: PortfolioSection,
  sectionB: PortfolioSection,
  open: (row: A | B, behaviour: 'fill' | 'reset') => void,
  isHeldBack: boolean,
): () => void {
  const row = useFirstRow(a, b, sectionA, sectionB);
  const isDetached = useIsDetached();
  const hasOpened = useRef(false);
  const openFirst = useEventCallback((behaviour: 'fill' | 'reset') => {
    if (!isDetached || row === undefined || isHeldBack) return;
    hasOpened.current = true;
    open(row, behaviour);
  });
  useEffect(() => openFirst('fill'), [openFirst, isDetached]);
  const canOpen = row !== undefined && !isHeldBack;
  useEffect(() => {
    if (canOpen && !hasOpened.current) openFirst('fill');
  }, [canOpen, openFirst]);
  return () => openFirst('reset');
}
