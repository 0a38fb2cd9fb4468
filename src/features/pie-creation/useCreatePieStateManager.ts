import { notBuilt } from '@/core/util/notBuilt';

/** Called by the content of every screen through which a pie is made. */
export const useCreatePieStateManager = (): void => notBuilt('following the screens through which a pie is made');
