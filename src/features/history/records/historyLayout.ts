import { type CellContent, type LayoutDescriptor, DefaultModalPresentationOptions, DefaultScreenLayoutId } from '@/core/layout/layoutModel';

/** Room for a table and a record beside it. */
const wide = { minWidth: 900, minHeight: 500 };

/** Where there is room, the list stays beside the record that is opened from it. */
export const createHistoryLayout = (
  screenId: string,
  screens: readonly string[],
  list: CellContent = { type: 'detached-screen', id: screenId },
): Record<'default', LayoutDescriptor> => ({
  default: {
    id: DefaultScreenLayoutId,
    links: { screens, layouts: [] },
    modalPresentationOptions: {
      type: 'condition',
      if: wide,
      then: { type: 'modal', staticHeight: true, maxWidth: 1250 },
      else: DefaultModalPresentationOptions,
    },
    structure: {
      type: 'condition',
      if: wide,
      then: {
        type: 'columns',
        columns: [
          { type: 'column', content: list, width: { min: 480, max: 800 }, separators: { left: 1, right: 1 } },
          { type: 'column', content: { type: 'screen-stack' }, width: { min: 380, max: 450 }, separators: { right: 1 } },
        ],
      },
      else: { type: 'columns', columns: [{ type: 'column', content: { type: 'screen-stack' } }] },
    },
  },
});
