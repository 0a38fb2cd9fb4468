import { useReduxState } from '@/core/centralStore/centralStore';
import { updateAndPersist } from '@/core/flags/prefs';
import { selectPref } from '@/core/flags/prefsSlice';
import type { PieId } from '@/core/schemas/pies';
import type { PieSlicesSortingType } from '@/core/schemas/pieSlicesSorting';
import { type PieSliceListType, getPieSlicesSortingTypes } from '../pieSlices';

// The customer's choice of how each list of each pie is sorted

type State = Parameters<ReturnType<typeof selectPref<'account', 'pieSlicesSortingConfiguration'>>>[0];

export const getPieSlicesSortingConfiguration = selectPref('account', 'pieSlicesSortingConfiguration');
export const getPieSlicesSortingConfigurationForPie = (state: State, pieId: PieId) => getPieSlicesSortingConfiguration(state)[pieId];
/** @public */
export const getPieSlicesSortingType = (state: State, pieId: PieId, listType: PieSliceListType) =>
  getPieSlicesSortingTypes(getPieSlicesSortingConfigurationForPie(state, pieId), listType);

export const usePieSlicesSortingConfigurationForPie = (pieId: PieId) =>
  useReduxState((state: State) => getPieSlicesSortingConfigurationForPie(state, pieId));

export const choosePieSlicesSorting = (pieId: PieId, listType: PieSliceListType, sorting: PieSlicesSortingType): void =>
  updateAndPersist('pieSlicesSortingConfiguration', (all) => ({ ...all, [pieId]: { ...all[pieId], [listType]: sorting } }));
