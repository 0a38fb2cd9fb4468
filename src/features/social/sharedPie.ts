import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import { notBuilt } from '@/core/util/notBuilt';

/** Fetches a community pie and keeps it for its screen; a failure has been told to the customer. */
export const fetchAndConsumeSharedPie = (_query: { publicId: string }): Promise<{ id: number } | undefined> =>
  notBuilt('community pies', Promise.resolve(undefined));

export const getIsSharedPieInFront = (_pieId: number): boolean => notBuilt('community pies', false);

export const sharedPieScreen = notBuiltScreen<{ pieId: number; shouldGoToComments: boolean; source: string }>('sharedPie');
