import { createAppStore } from '@/core/util/stores';

/** Whether the social area is shown. Everyone sees it until the service says otherwise. */
export const useIsSocialVisibleStore = createAppStore<boolean>('It is settled anew with each account', () => true);
