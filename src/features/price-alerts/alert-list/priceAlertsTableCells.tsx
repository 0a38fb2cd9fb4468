/*
 * Holds the cells, header buttons, row wrappers and empty state that the price alerts table is put
 * together from. Cells come in two kinds, those that read an alert from row.item and those that
 * read an instrument from row.group. The wrappers add the context menu to both kinds of row, and
 * whether they pass an id decides if the menu is about one alert or the whole instrument. Removal
 * goes through the confirm functions, while the close buttons take their loading state from the
 * matching endpoint hook.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ItemCloseButton } from '@/core/ui/components/ItemCloseButton';
import { TradingDirectionBadge } from '@/core/ui/components/TradingDirectionBadge';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { HomeAdvancedModeTableEmptyState } from '@/core/ui/table/HomeAdvancedModeTableEmptyState';
import { type CoreTableRowWrapperProps, CoreTableDefaultColumnContentComponent, CoreTableGroupToggle } from '@/core/ui/table/tableCells';
import type { CoreTableCellProps, CoreTableColumnTitleProps, CoreTableGroupRow, CoreTableItemRow } from '@/core/ui/table/tableColumns';
import { useColors } from '@/core/ui/theme';
import { readMoment } from '@/core/util/calendarDate';
import { useOpenInAdvancedHome } from '@/features/charts/useOpenInAdvancedHome';
import { HeaderSquareButton, HomeAdvancedModeTableDash } from '@/features/instruments/homeAdvancedModeTableCells';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useInstrumentActionLabel } from '@/features/instruments/useInstrumentActionLabel';
import { useAccountTradingType } from '@/store/customer/customer';
import { useCancelPriceAlert, useDeletePriceAlertsForTicker } from '../priceAlertEndpoints';
import type { PriceAlert } from '../priceAlertSchemas';
import { NewPriceAlertButton } from './NewPriceAlertButton';
import { openCreatePriceAlert } from './openCreatePriceAlert';
import { priceAlertItemContextMenu } from './priceAlertItemContextMenu';
import { shouldShowPriceAlertDirection } from './priceAlertRules';
import { confirmDeletePriceAlerts, confirmDeletePriceAlertsForTicker, showCancelPriceAlertConfirmation } from './removePriceAlerts';
import { usePriceAlertTexts } from './usePriceAlertTexts';

/**
 * The group carries nothing but the code. Cells look up the name and avatar from it, so a change
 * in the instrument store reaches them without new groups.
 */
export type PriceAlertsGroup = { instrumentCode: string };
type Row = CoreTableItemRow<PriceAlert>;
type GroupRow = CoreTableGroupRow<PriceAlert, PriceAlertsGroup>;
type CellProps = CoreTableCellProps<Row>;
type GroupCellProps = CoreTableCellProps<GroupRow>;

/**
 * The layout part of the cell props. Text cells spread all their remaining props into Text, which
 * passes just these two on.
 */
type Place = Pick<CellProps, 'alignment' | 'paddingHorizontal'>;

/** Figures stand under each other. */
const Text = ({ text, alignment, paddingHorizontal }: Place & { text: string }) => (
  <CoreTableDefaultColumnContentComponent text={text} alignment={alignment} paddingHorizontal={paddingHorizontal} />
);

export const PriceAlertsTableToggle = ({ row }: GroupCellProps) => <CoreTableGroupToggle row={row} />;

export const PriceAlertsTableLogo = ({ row: { group } }: GroupCellProps) => (
  <CoreView alignItems="center">
    <InstrumentAvatarWithMarketStatus ticker={group.instrumentCode} size={30} />
  </CoreView>
);

/**
 * Falls back to the code when the store has no such instrument, so the heading isn't left blank.
 */
export const PriceAlertsTableInstrument = ({ row: { group }, paddingHorizontal }: GroupCellProps) => (
  <CoreView paddingHorizontal={paddingHorizontal}>
    <CoreText.DescriptionRegular plain weight={500} numberOfLines={1} selectable={false} lineHeight="compact">
      {useInstrument(group.instrumentCode)?.fullName ?? group.instrumentCode}
    </CoreText.DescriptionRegular>
  </CoreView>
);

/**
 * This sits in the name column, where the heading above already names the instrument. A system
 * alert is marked as automatic even if it has a note. With neither, the cell stays empty and shows
 * no dash.
 */
export function PriceAlertsTableNote({ row: { item }, ...place }: CellProps) {
  const translate = useTranslate();
  const text = item.isSystem ? translate('price-alert.automatic') : item.note;
  return text && <Text {...place} text={text} />;
}

export function PriceAlertsTableDirection({ row: { item } }: CellProps) {
  // Both hooks stand as arguments, so they run on each render whatever the answer is. The
  // direction shows only for a CFD account with a CFD instrument; while either is unknown, the
  // dash appears.
  const isShown = shouldShowPriceAlertDirection(useInstrument(item.instrumentCode), useAccountTradingType());
  return (
    <CoreView alignItems="center">
      {isShown ? <TradingDirectionBadge direction={item.direction} /> : <HomeAdvancedModeTableDash />}
    </CoreView>
  );
}

export const PriceAlertsTableTarget = ({ row: { item }, ...place }: CellProps) => (
  <Text {...place} text={usePriceAlertTexts(item).target} />
);

/**
 * An alert without a period gets a dash, so the column has no gaps.
 */
export const PriceAlertsTableChangePeriod = ({ row: { item }, ...place }: CellProps) => (
  <Text {...place} text={usePriceAlertTexts(item).period ?? '-'} />
);

export function PriceAlertsTableOrderCreationDate({ row: { item }, ...place }: CellProps) {
  const format = useDateFormatter('01/01/1970, 00:00');
  // A creation time that can't be read gives a dash instead of a broken date.
  const moment = readMoment(item.timeCreated);
  return <Text {...place} text={moment ? format(moment) : '-'} />;
}

/**
 * The loading state is asked for with this alert's id, so removing one alert doesn't make its
 * neighbours look busy. The label names the instrument too, since the same button repeats down the
 * table.
 */
export const PriceAlertsTableCancelButton = ({ row: { item } }: CellProps) => (
  <ItemCloseButton
    loading={useCancelPriceAlert.useIsLoading({ path: { id: item.id } })}
    aria-label={useInstrumentActionLabel(useTranslate()('price-alert.remove'), item.instrumentCode)}
    onPress={() => showCancelPriceAlertConfirmation(item.id, item.instrumentCode)}
    testID={`price-alert-cancel-${item.id}`}
  />
);

/**
 * The counterpart for a whole group. Its loading state goes by the ticker in the query, which has
 * to match the way the deletion is called for the button to show it.
 */
export const PriceAlertsTableCancelGroupButton = ({ row: { group } }: GroupCellProps) => (
  <ItemCloseButton
    loading={useDeletePriceAlertsForTicker.useIsLoading({ query: { ticker: group.instrumentCode } })}
    aria-label={useInstrumentActionLabel(useTranslate()('price-alert.remove-all'), group.instrumentCode)}
    onPress={() => confirmDeletePriceAlertsForTicker(group.instrumentCode)}
    testID={`price-alerts-cancel-${group.instrumentCode}`}
  />
);

/**
 * Sits in the column title, so it stays in place when the table has no rows and is disabled then.
 */
export const PriceAlertsTableCancelAllButton = ({ isTableEmpty }: CoreTableColumnTitleProps) => (
  <HeaderSquareButton
    icon="close-all-type-table"
    backgroundColor={useColors().mainBackground}
    disabled={isTableEmpty}
    aria-label={useTranslate()('price-alert.remove-all')}
    onPress={confirmDeletePriceAlerts}
    testID="price-alerts-cancel-all"
  />
);

/**
 * Radius 0 replaces the button's round default, and the theme's main background gives it the same
 * ground as the button that removes all.
 */
export const PriceAlertsTableCreateButton = () => (
  <NewPriceAlertButton
    sourceUI="price-alerts-screen-header"
    containerSize={50}
    borderRadius={0}
    backgroundColor={useColors().mainBackground}
    iconProps={{ size: 28, clockColor: 'icon', plusBackgroundColor: 'brand', plusColor: 'white' }}
  />
);

const sourceUI = 'home-advanced-mode-price-alert-context-menu';
/**
 * The three entries report the same source, as they are reached from the same menu.
 */
const sourceUIs = { trading: sourceUI, priceAlerts: sourceUI, addToWatchlist: sourceUI };

/**
 * The table's wrapper props without the row, which the two wrappers below have already reduced to
 * a ticker and perhaps an id.
 */
type WrapperProps = Omit<CoreTableRowWrapperProps, 'row'> & { ticker: string; id?: string };

/**
 * Long press and context menu event open the same menu, which covers touch and mouse. An absent id
 * is passed on as undefined, and the menu then offers to remove the instrument's alerts together.
 */
function RowWithMenu({ ticker, id, ...props }: WrapperProps) {
  const menu = priceAlertItemContextMenu.useOpen(() => ({ ticker, id, sourceUIs }));
  // No button: it holds some.
  return <CoreView {...props} role="group" hoverPressBaseColor="hover" onLongPress={menu} onContextMenu={menu} />;
}

/**
 * Passes the id, so the menu is about this alert. A press handler among the props stays as it is.
 */
export const PriceAlertsTableRowWrapper = ({ row: { item }, ...props }: CoreTableRowWrapperProps<Row>) => (
  <RowWithMenu {...props} ticker={item.instrumentCode} id={item.id} />
);
/**
 * Leaves out the id, so the menu is about the whole instrument. Its onPress comes after the spread
 * and replaces one that the table may hand in: pressing the heading opens the instrument, while
 * folding the group belongs to the toggle cell.
 */
export function PriceAlertsTableGroupRowWrapper({ row: { group }, ...props }: CoreTableRowWrapperProps<GroupRow>) {
  const open = useOpenInAdvancedHome();
  return <RowWithMenu {...props} ticker={group.instrumentCode} onPress={() => open(group.instrumentCode)} />;
}

/**
 * Offers the same way to a first alert as the header button, but under a sourceUI of its own, so
 * the two starting points can be told apart.
 */
export function HomeAdvancedModePriceAlertsTableEmptyState() {
  const translate = useTranslate();
  return (
    <HomeAdvancedModeTableEmptyState
      iconName="new-alert-type-default"
      iconSize={26}
      text={translate('PriceAlertsViewController.emptyOrdersNoColon')}
      buttonText={translate('PriceAlert.create')}
      onButtonPress={() => openCreatePriceAlert('home-advanced-mode-price-alerts-empty-state')}
    />
  );
}
