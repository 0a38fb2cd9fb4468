import { getCreatePieStateManagerValue } from './createPieState';

export const getIsPieCreationInProgress = (): boolean => getCreatePieStateManagerValue('mainScreen') !== undefined;

/** For flows that would lie over it. */
export const ensurePieCreationIsNotInProgress = (): boolean => !getIsPieCreationInProgress();
