import { notBuilt } from '@/core/util/notBuilt';

/** There is an offer for the place, and all that it shows has come. */
export const useIsPlugLocationLoaded = (_location: string): boolean => notBuilt('offers on the app’s pages', false);
