import { getCreatePieStateManagerValue } from './createPieState';

export const getIsPieCreationInProgress = (): boolean => getCreatePieStateManagerValue('mainScreen') !== undefined;
