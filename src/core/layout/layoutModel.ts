import type { SizeCondition } from './windowThresholds';

export const DefaultScreenLayoutId = 'default';
export const LayoutIdDelimiter = ':';
/** "home:advanced" */
export const buildLayoutId = (screenId: string, layoutName: string): string => `${screenId}${LayoutIdDelimiter}${layoutName}`;

export const getLeadingScreenId = (layoutId: string): string => layoutId.slice(0, layoutId.lastIndexOf(LayoutIdDelimiter));

export type Side = 'top' | 'right' | 'bottom' | 'left';

type CellBase = {
  /** Names the cell for the customer's own sizes and for cell controllers. */
  id?: string;
  content: CellContent;
  /** Thickness of the line drawn on a side. */
  separators?: Partial<Record<Side, number>>;
  /** Which line can be dragged. */
  resize?: Partial<Record<Side, boolean>>;
  float?: Side;
};
export type RowCell = CellBase & { type: 'row' };
export type ColumnCell = CellBase & { type: 'column'; width?: { min?: number; max?: number } };
export type Cell = RowCell | ColumnCell;

export type CellContent =
  | { type: 'rows'; rows: RowCell[] }
  | { type: 'columns'; columns: ColumnCell[] }
  /** The layout's linked screens, one above the other. */
  | { type: 'screen-stack' }
  /** One screen that is always shown. */
  | { type: 'detached-screen'; id: string }
  | { type: 'component'; id: string }
  | { type: 'tabs-content-outlet' };

export type LayoutStructure = CellContent | SizeCondition<CellContent>;

export type ModalContentStyle = {
  animationType: 'scale' | 'slide' | 'none';
  height: number | `${number}%` | 'auto';
  width: number | `${number}%`;
  maxWidth: number | `${number}%`;
  maxHeight: number | `${number}%`;
  margin: number;
  borderRadius: number;
};

export type ModalPresentation =
  /** A card in the middle of the window. */
  | { type: 'modal'; staticHeight?: boolean; maxWidth?: number; maxHeight?: number }
  | { type: 'full-screen-modal' }
  | { type: 'custom'; style: ModalContentStyle };
export type ModalPresentationOptions = ModalPresentation | SizeCondition<ModalPresentation>;

export type LayoutDescriptor = {
  id: string;
  links: {
    /** What a stack of this layout may show; it starts on the first that has no cell of its own. */
    screens: readonly string[];
    /** What may be pushed above this layout as a whole. */
    layouts: readonly string[];
  };
  modalPresentationOptions?: ModalPresentationOptions;
  structure: LayoutStructure;
};

export const LayoutPresets = {
  SingleColumn: (
    screens: readonly string[] = [],
    layouts: readonly string[] = [],
    modalPresentationOptions?: ModalPresentationOptions,
  ): Record<typeof DefaultScreenLayoutId, LayoutDescriptor> => ({
    default: {
      id: DefaultScreenLayoutId,
      links: { screens, layouts },
      modalPresentationOptions,
      structure: { type: 'columns', columns: [{ type: 'column', content: { type: 'screen-stack' } }] },
    },
  }),
};
