import { type CellContent, type LayoutDescriptor, DefaultScreenLayoutId } from './layoutModel';
import { TabletLayoutDimensionsConstraint } from './windowThresholds';

const content: CellContent = { type: 'screen-stack' };

/** Of a cash ISA's main tabs: one column, which on a wide window is framed. */
export const createDefaultCashIsaLayout = (screens: readonly string[] = []): Record<typeof DefaultScreenLayoutId, LayoutDescriptor> => ({
  default: {
    id: DefaultScreenLayoutId,
    links: { screens, layouts: [] },
    structure: {
      type: 'condition',
      if: TabletLayoutDimensionsConstraint,
      then: {
        type: 'columns',
        columns: [{ type: 'column', width: { max: 600 }, separators: { top: 1, left: 1, right: 1 }, content }],
      },
      else: { type: 'columns', columns: [{ type: 'column', content }] },
    },
  },
});
