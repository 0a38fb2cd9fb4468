import type { Feature } from '@/core/centralStore/feature';
import { onAccountReset } from '@/core/util/session';
import { searchScreenListsSlice } from './searchScreenListsSlice';
import { searchSlice, selectPresetFolderTickers } from './searchSlice';

export const search: Feature = {
  accountSlices: [searchSlice, searchScreenListsSlice],
  start() {
    onAccountReset(selectPresetFolderTickers.clearCache);
  },
};
