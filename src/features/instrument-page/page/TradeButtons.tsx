/*
 * Decides which actions an instrument's page offers and builds the props to draw them. The
 * account, the limits on the instrument and whether it may be bought are first reduced to one
 * kind; useTradeButtons combines that with the page's mode and the pie being filled. The result
 * fits both the bar at the foot and TradeButtonsRow, and undefined means that there is nothing to
 * draw. The page's layouts also ask for the kind directly, to see whether a CFD gets its price
 * header.
 */
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getOpenTradeScreenLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { CoreButton, CoreButtonPresetConfigs, type CoreButtonProps } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import type { Instrument } from '@/features/instruments/instrument';
import { getInstrumentIsTradable, getTradedCategory } from '@/features/instruments/instrumentFacts';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { openTradeTicket } from '@/features/instruments/openTradeTicket';
import { useIsInstrumentViewOnly, useMayInstrumentBeBought, useMayInstrumentBeSold } from '@/features/instruments/viewOnly';
import { type SearchRoot, selectIsChoosingForPie, selectPieTickers, searchSlice } from '@/features/search/searchSlice';
import { useAccountTradingType } from '@/store/customer/customer';
import type { InstrumentScreenParams } from '../instrumentScreen';

type Kind = 'trading' | 'view-only' | 'sell-only';

/** What can be done with the instrument in this account; nothing in one that doesn't trade. */
export function useInstrumentButtonsKind(instrument: Instrument): Kind | undefined {
  const isViewOnly = useIsInstrumentViewOnly(instrument);
  const mayBeBought = useMayInstrumentBeBought(instrument);
  const category = getTradedCategory(useAccountTradingType());
  if (!category) return undefined;
  // Tested before tradability, so a view-only instrument keeps its explanation even when it isn't
  // tradable.
  if (isViewOnly) return 'view-only';
  if (!getInstrumentIsTradable(instrument)) return undefined;
  // A short position in a CFD is closed by buying.
  return mayBeBought || category === 'CFD' ? 'trading' : 'sell-only';
}

/**
 * Made once for the module, so the store hook gets the same selector on each render.
 */
const selectIsSellOpening = selectIsLoading(getOpenTradeScreenLoader('sell'));
const selectIsBuyOpening = selectIsLoading(getOpenTradeScreenLoader('buy'));

export const useIsTicketOpening = (direction: TradingDirection): boolean =>
  useReduxState(direction === 'sell' ? selectIsSellOpening : selectIsBuyOpening);

/** Puts it into the pie that instruments are being chosen for, or takes it out again; nothing while there is none. */
function useAddToPieButton(
  ticker: string,
  isInPie: boolean,
  events: InstrumentScreenParams['searchTrackingEvents'],
): CoreButtonProps | undefined {
  const translate = useTranslate();
  const isChoosing = useReduxState(selectIsChoosingForPie);
  const { removePieTicker, tryToAddPieTicker } = searchSlice.actions.global;
  // Comes after the hooks, which have to run whether or not a pie is being filled.
  if (!isChoosing) return undefined;
  return {
    text: translate(isInPie ? 'AutoInvest.removeFromPie' : 'AutoInvest.addToPie'),
    onPress() {
      // Only adding is reported, not removing, and it is reported on the press, before the action
      // is dispatched.
      if (!isInPie) events?.instrumentAddedToPie?.(ticker);
      dispatch((isInPie ? removePieTicker : tryToAddPieTicker)({ ticker, sourceUI: 'instrument' }));
    },
    testID: 'add-to-pie',
  };
}

type Options = Pick<InstrumentScreenParams, 'mode' | 'sourceUI' | 'searchTrackingEvents'>;

/** The buttons at the foot of an instrument's page. */
export function useTradeButtons(instrument: Instrument, { mode, sourceUI, searchTrackingEvents }: Options): BottomActionsProps | undefined {
  const translate = useTranslate();
  const colors = useColors();
  const kind = useInstrumentButtonsKind(instrument);
  const isSellOpening = useIsTicketOpening('sell');
  const isBuyOpening = useIsTicketOpening('buy');
  const mayBeSold = useMayInstrumentBeSold(instrument);
  const { ticker } = instrument;
  const isInPie = useReduxState((state: SearchRoot) => selectPieTickers(state).includes(ticker));
  const addToPie = useAddToPieButton(ticker, isInPie, searchTrackingEvents);
  // Both buttons are built whatever the kind; the cases below pick from them. The preset is spread
  // first, so the fields after it win.
  const sell: CoreButtonProps = {
    // As strong as the other: neither is what we would rather have the customer do.
    ...CoreButtonPresetConfigs.Primary(colors),
    text: translate('BuySellView.sell'),
    loading: isSellOpening,
    // The promise isn't awaited here; the button's loading state comes from the store instead. A
    // sourceUI of search is passed on as instrument-search.
    onPress: () => void openTradeTicket('sell', ticker, `instrument-${sourceUI}`),
    testID: 'trade-button-sell',
  };
  const buy: CoreButtonProps = {
    text: translate('BuySellView.buy'),
    loading: isBuyOpening,
    onPress: () => void openTradeTicket('buy', ticker, `instrument-${sourceUI}`),
    testID: 'trade-button-buy',
  };
  const explain: CoreButtonProps = {
    text: translate('instrument.view-only.button'),
    onPress: () => dispatch(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout(ticker)),
  };
  const place = { horizontal: true, paddingHorizontal: InstrumentScreenPaddingHorizontal };
  // Undefined leaves the slot empty: under trading, buy then stands alone.
  const maybeSell = mayBeSold ? sell : undefined;
  // The order matters. A view-only instrument outside the pie is only explained, but one already
  // in it can still be taken out while the pie is being chosen. With no pie being chosen a text
  // takes the place of the buttons, unless the kind is undefined, in which case nothing is
  // returned.
  if (mode === 'view-in-pie') {
    if (kind === 'view-only' && !isInPie) return { ...place, secondaryButton: explain };
    if (addToPie) return { ...place, primaryButton: addToPie };
    return kind && { ...place, description: translate('instrument.pie-first') };
  }
  switch (kind) {
    case 'trading':
      return { ...place, primaryButton: buy, secondaryButton: maybeSell };
    case 'sell-only':
      return { ...place, primaryButton: maybeSell, secondaryButton: explain };
    case 'view-only':
      return { ...place, secondaryButton: explain };
    // Spelled out so that the switch covers each value the kind can have.
    case undefined:
      return undefined;
  }
}

const MIN_WIDTH = 150;

/** The same beside the price, where the page is wide. */
export function TradeButtonsRow({ primaryButton, secondaryButton, description }: BottomActionsProps) {
  // Only these three props are used, so the horizontal padding has to come from the caller. The
  // secondary button is drawn first, which puts sell to the left of buy.
  return (
    <CoreView flexDirection="row" gap={10}>
      {description && (
        <CoreText.DescriptionLight flexShrink={1} color="text2">
          {description}
        </CoreText.DescriptionLight>
      )}
      {secondaryButton && <CoreButton.Secondary {...secondaryButton} height={50} minWidth={MIN_WIDTH} />}
      {primaryButton && <CoreButton.Primary {...primaryButton} height={50} minWidth={MIN_WIDTH} />}
    </CoreView>
  );
}
