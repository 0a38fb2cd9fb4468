/*
 * Brings automated lists from the service into the app's stores, and picks their texts. An answer
 * with prices takes the longest path: its instruments are loaded, the prices are written,
 * invisible tickers are dropped, and then the list is stored. The instruments have to come first,
 * since both the visibility and the source of the deviation are read from them.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import type { Translate } from '@/core/l10n/translate';
import type { AutomatedInstrumentsList, AutomatedListComputedData } from '@/core/schemas/instrumentLists';
import { QuoteShortSessionToSession, syncQuoteExternal } from '@/core/socket/quotes';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useGetDeviationEndpoint } from '@/features/instruments/deviations';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { extractInstrumentUsesWebSocketDeviation } from '@/features/instruments/instrumentFacts';
import { getInstrument, getIsInstrumentVisibleByTicker } from '@/features/instruments/instrumentsStore';
import { automatedListsSlice } from './instrument-lists/automatedListsSlice';
import type { AutomatedInstrumentsGroup } from './start-page/searchScreenListsSlice';

type List = AutomatedInstrumentsList;
type ListWithPrices = { data: List; computedData: AutomatedListComputedData };

/**
 * A translation is preferred; the service's own caption stands in when there is no key or the
 * lookup gives an empty text. A key `abc` asks for `instruments-list.label.abc`.
 */
export const getAutomatedListTitle = ({ metadata }: List, translate: Translate): string =>
  (metadata.localizationKey && translate(`instruments-list.label.${metadata.localizationKey}`)) || metadata.readableCaption;

export const getAutomatedListDescription = ({ metadata }: List, translate: Translate): string | undefined =>
  (metadata.localizationKey && translate(`instruments-list.description.${metadata.localizationKey}`)) || metadata.readableDescription;

export const getAutomatedListGroupTitle = (
  { nameLocalizationKey, readableName }: Pick<AutomatedInstrumentsGroup, 'nameLocalizationKey' | 'readableName'>,
  translate: Translate,
): string => (nameLocalizationKey && translate(`instruments-list.group.${nameLocalizationKey}`)) || readableName;

/** Changes the list in place. */
export function filterAutomatedListExcludingInvisibleInstruments({ instrumentSet }: List): void {
  // The set gets a new array, so whoever shares the set sees the change, while the old array keeps
  // its tickers.
  if (instrumentSet) instrumentSet.instruments = instrumentSet.instruments.filter(getIsInstrumentVisibleByTicker);
}

export function getAutomatedListExcludingInvisibleInstruments(list: List): List {
  // The set is copied along with the list, because the filter writes into it: with a copy of the
  // list alone, the caller's set would lose tickers too.
  const copy = { ...list, instrumentSet: list.instrumentSet && { ...list.instrumentSet } };
  filterAutomatedListExcludingInvisibleInstruments(copy);
  return copy;
}

/** Puts them among those that are known, with just the instruments that they have now. */
export function storeAutomatedLists(lists: readonly List[]): void {
  const { setAutomatedListsById, updateListInstruments } = automatedListsSlice.actions;
  // Keyed by `id`, so of two lists with the same one the later stands.
  dispatch(setAutomatedListsById(Object.fromEntries(lists.map((list) => [list.id, list]))));
  for (const { id, instrumentSet } of lists) {
    // A list without a set sends no tickers. That differs from an empty set, which is sent on as
    // an empty array.
    if (instrumentSet) dispatch(updateListInstruments({ listId: id, tickers: instrumentSet.instruments }));
  }
}

/** Waits for the catalogue, which says what can be listed. False when the account has changed meanwhile. */
export async function storeAutomatedListWithPrices({ data, computedData }: ListWithPrices): Promise<boolean> {
  // Taken before the wait, so that a change of account during it can be noticed afterwards.
  const stamp = getSessionStamp();
  const found = await fetchInstrumentsByTickers(data.instrumentSet?.instruments ?? []);
  // Comes before both writes below, so that neither prices nor list of the earlier account reach
  // the stores of the next.
  if (!isCurrentSession(stamp)) return false;
  setAutomatedListComputedData(computedData);
  // Without its instruments, which didn't come, it asks for them again when it is shown.
  storeAutomatedLists([found.ok ? getAutomatedListExcludingInvisibleInstruments(data) : { ...data, instrumentSet: undefined }]);
  return true;
}

/** The prices that came with lists stand in their rows until the rooms tell later ones. */
export function setAutomatedListComputedData(data: AutomatedListComputedData): void {
  // A ticker can get two quotes here, one for the regular session and one for the session that its
  // extended price names.
  for (const [ticker, { price, extendedHoursPrice, deviation }] of Object.entries(data)) {
    syncQuoteExternal({ ticker, ...price, session: 'regular' });
    if (extendedHoursPrice) {
      syncQuoteExternal({ ticker, ...extendedHoursPrice, session: QuoteShortSessionToSession[extendedHoursPrice.session] });
    }
    const request = { path: { session: 'regular' }, query: { ticker } } as const;
    // The deviation fills a gap and replaces nothing: it is left out for an instrument that gets
    // it by web socket, and where a value is already there. A ticker with neither and a deviation
    // price of 100 gets `close: 100`.
    const isMissing = !extractInstrumentUsesWebSocketDeviation(getInstrument(ticker)) && !useGetDeviationEndpoint.getData(request);
    if (deviation && isMissing) useGetDeviationEndpoint.setData(request, { close: deviation.price });
  }
}
