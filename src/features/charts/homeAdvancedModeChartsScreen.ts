/*
 * Registers the full-screen charts screen and the layout that sets an instrument's page beside it.
 * The window's size picks one of three structures: charts with a wide instrument column, charts
 * with a narrower one, or a single stack. The content is imported lazily, so its code loads when
 * it is first needed.
 */
import { registerCellController } from '@/core/layout/cellOverrides';
import { type CellContent, type LayoutDescriptor, buildLayoutId } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';

export const HomeAdvancedModeChartsScreenId = 'homeAdvancedModeCharts';
export const HomeAdvancedModeChartsScreenLayoutId = 'default';
export const AdvancedChartsLayoutId = buildLayoutId(HomeAdvancedModeChartsScreenId, HomeAdvancedModeChartsScreenLayoutId);

/**
 * XS, S and M bound the instrument column; L is compared with the window's width instead.
 */
export const HomeAdvancedModeChartsScreenMaxWidth = { XS: 300, S: 370, M: 470, L: 1120 } as const;

/** Shows the page of the instrument that the charts were opened for. */
export const homeAdvancedModeChartsInstrumentColumn = registerCellController({ id: 'homeAdvancedModeChartsInstrumentColumn' });

/**
 * The charts sit outside the stack, so opening instrument screens in the right column leaves them
 * in view. That column can be resized by its left edge between 300 and the given width; with the
 * charts' minimum of 350, the two need at least 650.
 */
const getColumns = (widest: number): CellContent => ({
  type: 'columns',
  columns: [
    { type: 'column', width: { min: 350 }, content: { type: 'detached-screen', id: HomeAdvancedModeChartsScreenId } },
    {
      type: 'column',
      id: 'homeAdvancedModeChartsInstrumentColumn',
      width: { min: HomeAdvancedModeChartsScreenMaxWidth.XS, max: widest },
      separators: { left: 1 },
      resize: { left: true },
      content: { type: 'screen-stack' },
    },
  ],
});

/**
 * Conditions are tried from the outside in. A window of 1120 that meets the tablet constraint lets
 * the column grow to 470, a narrower one to 370, and the rest get one stack. minWidth stands after
 * the spread so that it wins over one in the constraint.
 */
const layout: LayoutDescriptor = {
  id: HomeAdvancedModeChartsScreenLayoutId,
  links: { screens: [HomeAdvancedModeChartsScreenId, ...InstrumentScreenIds], layouts: [] },
  modalPresentationOptions: { type: 'full-screen-modal' },
  structure: {
    type: 'condition',
    // A phone on its side is wide enough, but turns back: the page would then lie over the charts.
    if: { ...TabletLayoutDimensionsConstraint, minWidth: HomeAdvancedModeChartsScreenMaxWidth.L },
    then: getColumns(HomeAdvancedModeChartsScreenMaxWidth.M),
    else: {
      type: 'condition',
      if: TabletLayoutDimensionsConstraint,
      then: getColumns(HomeAdvancedModeChartsScreenMaxWidth.S),
      else: { type: 'columns', columns: [{ type: 'column', content: { type: 'screen-stack' } }] },
    },
  },
};

/** Charts to work with: drawings, indicators, several instruments. */
export const homeAdvancedModeChartsScreen = registerScreen<{ ticker: string }>({
  id: HomeAdvancedModeChartsScreenId,
  header: { headerVisibility: 'never', getTitle: (translate) => translate('advanced-chart.title') },
  layouts: { default: layout },
  content: lazy(() =>
    import('./advanced/HomeAdvancedModeChartsScreenContent').then((module) => module.HomeAdvancedModeChartsScreenContent),
  ),
});
