import { getReduxState } from '@/core/centralStore/centralStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getCustomerAccount } from '@/store/customer/customer';
import {
  type AutomatedListsRoot,
  type SearchScreenListsRoot,
  getAutomatedInstrumentList,
  getSearchScreenListsAutomatedGroups,
} from '../start-page/searchScreenListsSlice';

// Which automated list each account looked at last. Components follow it with `useSelectedInstrumentList`.

const hasList = (id: number | undefined) =>
  getReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, id)) !== undefined;

export function storeSelectedInstrumentListIdInLocalStorage(listId: number | undefined): void {
  const account = getCustomerAccount();
  if (!account || listId === undefined) return;
  void appLocalStorage.update('selectedInstrumentList', ({ value }) => {
    (value[account.type] ??= {})[account.id] = listId;
  });
}

/** Nothing while its list isn't there. */
export function getInitiallySelectedAutomatedListId(): number | undefined {
  const account = getCustomerAccount();
  const id = account && appLocalStorage.get('selectedInstrumentList')[account.type]?.[account.id];
  return hasList(id) ? id : undefined;
}

/** The first list of all takes the place of one that is gone. Who asks for the lists without a candidate leaves the choice as it is. */
export function validateOrSetInitialSelectedInstrumentListId(candidate = getInitiallySelectedAutomatedListId()): void {
  if (hasList(candidate)) return;
  const [group] = getReduxState((state: SearchScreenListsRoot) => getSearchScreenListsAutomatedGroups(state));
  storeSelectedInstrumentListIdInLocalStorage(group?.content[0]);
}
