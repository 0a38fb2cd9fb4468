import type { CoreTableColumn } from '@/core/ui/table/tableColumns';

type Preset = Omit<CoreTableColumn<never>, 'ContentComponent'>;

/** The columns that tables of instruments have in common. */
export const InstrumentsTableColumnPresetConfigs = {
  AddToWatchlist: { id: 'add-to-watchlist-button', minWidth: 50, maxWidth: 50, alignment: 'center', noDrag: true, noHide: true },
  FullName: {
    id: 'full-name',
    getTitle: (translate) => translate('UIControls.name'),
    minWidth: 100,
    flex: 3,
    alignment: 'flex-start',
    noHide: true,
  },
  ShortName: {
    id: 'short-name',
    getTitle: (translate) => translate('instrument-field.symbol'),
    minWidth: 75,
    maxWidth: 90,
    flex: 1,
    alignment: 'center',
    noHide: true,
  },
  CurrentPrice: { id: 'current-price', getTitle: (translate) => translate('UIControls.currentNoColon'), minWidth: 75, maxWidth: 200 },
  DailyDeviation: {
    id: 'daily-deviation',
    getTitle: (translate) => translate('instrument-field.change'),
    minWidth: 75,
    maxWidth: 200,
    alignment: 'flex-start',
  },
  Exchange: {
    id: 'exchange',
    getTitle: (translate) => translate('instrument-field.exchange'),
    minWidth: 80,
    flex: 2,
    alignment: 'flex-start',
  },
  EmptyColumn: { id: 'empty-column', minWidth: 5, maxWidth: 5, alignment: 'flex-start', noDrag: true },
} satisfies Record<string, Preset>;
