import { notBuilt } from '@/core/util/notBuilt';

export const getIsPieCreationInProgress = (): boolean => notBuilt('whether a pie is being created', false);
