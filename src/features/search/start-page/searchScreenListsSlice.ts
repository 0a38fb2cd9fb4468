import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { AutomatedInstrumentsGroupResponse, AutomatedInstrumentsList } from '@/core/schemas/instrumentLists';

/** A group of the start page, whose `content` names its lists. */
export type AutomatedInstrumentsGroup = Omit<AutomatedInstrumentsGroupResponse, 'content'> & { content: number[] };

type State = {
  activeListIdByGroupId: Record<string, number>;
  automatedInstrumentsGroups: AutomatedInstrumentsGroup[];
  fetchAutomatedGroupsFailed: boolean;
};

const initialState: State = { activeListIdByGroupId: {}, automatedInstrumentsGroups: [], fetchAutomatedGroupsFailed: false };

export const searchScreenListsSlice = createSlice({
  name: 'searchScreenLists',
  initialState,
  reducers: {
    setAutomatedGroups(state, { payload }: PayloadAction<AutomatedInstrumentsGroup[]>) {
      state.automatedInstrumentsGroups = payload;
      state.fetchAutomatedGroupsFailed = false;
    },
    setActiveListIdByGroupId(state, { payload }: PayloadAction<Record<string, number>>) {
      Object.assign(state.activeListIdByGroupId, payload);
    },
    setFetchAutomatedGroupsFailed(state, { payload }: PayloadAction<boolean>) {
      state.fetchAutomatedGroupsFailed = payload;
    },
    resetState: () => initialState,
  },
});

export type SearchScreenListsRoot = { searchScreenLists: State };
export type AutomatedListsRoot = { automatedLists: { automatedListsById: Readonly<Record<number, AutomatedInstrumentsList>> } };

export const getSearchScreenListsAutomatedGroups = ({ searchScreenLists }: SearchScreenListsRoot) =>
  searchScreenLists.automatedInstrumentsGroups;

export const selectHaveSearchListsFailed = ({ searchScreenLists }: SearchScreenListsRoot) => searchScreenLists.fetchAutomatedGroupsFailed;

export const selectActiveListIdByGroupId = ({ searchScreenLists }: SearchScreenListsRoot) => searchScreenLists.activeListIdByGroupId;

export const getAutomatedInstrumentList = (
  { automatedLists }: AutomatedListsRoot,
  listId: number | undefined,
): AutomatedInstrumentsList | undefined => (listId === undefined ? undefined : automatedLists.automatedListsById[listId]);

/** @public */
export const selectAutomatedGroupForListId = (
  state: SearchScreenListsRoot,
  listId: number | undefined,
): AutomatedInstrumentsGroup | undefined =>
  listId === undefined ? undefined : getSearchScreenListsAutomatedGroups(state).find(({ content }) => content.includes(listId));
