import { notBuilt } from '@/core/util/notBuilt';

export const getIsFlowOpen = (): boolean => notBuilt('multi-step flows', false);

/** Without asking the customer. "flowWillClose" comes on the app's bus before it is gone. */
export const forceCloseFlow = (): void => notBuilt('multi-step flows');
