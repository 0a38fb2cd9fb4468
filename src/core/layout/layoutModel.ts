import { type SizeCondition, TabletLayoutDimensionsConstraint } from './windowThresholds';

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
/** `initial` holds until the customer drags its edge. */
export type RowCell = CellBase & { type: 'row'; height?: { min?: number; max?: number; initial?: number } };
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

export const DefaultModalPresentationOptions = {
  type: 'condition',
  if: TabletLayoutDimensionsConstraint,
  then: { type: 'modal', staticHeight: true },
  else: { type: 'full-screen-modal' },
} satisfies ModalPresentationOptions;

const singleColumn: CellContent = { type: 'columns', columns: [{ type: 'column', content: { type: 'screen-stack' } }] };

/** Rows are read across this far. */
export const ReadingWidth = 600;

type Layouts = Record<typeof DefaultScreenLayoutId, LayoutDescriptor>;

const createLayouts = (
  screens: readonly string[],
  layouts: readonly string[],
  structure: LayoutStructure,
  modalPresentationOptions?: ModalPresentationOptions,
): Layouts => ({ default: { id: DefaultScreenLayoutId, links: { screens, layouts }, modalPresentationOptions, structure } });

/** `screens` are those that it leads on to. */
export const LayoutPresets = {
  /** As wide as the window or the modal. */
  SingleColumn: (screens: readonly string[] = [], layouts: readonly string[] = [], modalPresentationOptions?: ModalPresentationOptions) =>
    createLayouts(screens, layouts, singleColumn, modalPresentationOptions),

  /** For a main tab: a column in the middle of a wide window. */
  TabColumn: (screens: readonly string[] = [], layouts: readonly string[] = []) =>
    createLayouts(screens, layouts, {
      type: 'condition',
      if: { minWidth: ReadingWidth + 1 },
      then: {
        type: 'columns',
        columns: [{ type: 'column', width: { max: ReadingWidth }, separators: { left: 1, right: 1 }, content: { type: 'screen-stack' } }],
      },
      else: singleColumn,
    }),

  /** For a short screen that opens as a modal: on wide windows a card as high as its content. */
  ShortModal: (screens: readonly string[] = [], { maxWidth, layouts = [] }: { maxWidth?: number; layouts?: readonly string[] } = {}) =>
    createLayouts(screens, layouts, singleColumn, { ...DefaultModalPresentationOptions, then: { type: 'modal', maxWidth } }),
};

/** For a main tab that stays beside what is opened from it, where there is room for both. */
export const createTabBesideDetails = (tab: ColumnCell, details: ColumnCell): LayoutStructure => ({
  type: 'condition',
  if: TabletLayoutDimensionsConstraint,
  then: { type: 'columns', columns: [tab, details] },
  else: LayoutPresets.TabColumn().default.structure,
});
