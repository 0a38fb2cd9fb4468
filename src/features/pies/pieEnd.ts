import type { PieId } from '@/core/schemas/pies';

export type PieEnd = {
  /** Said before a pie is deleted. */
  warning: string;
  onDeleted?: () => unknown;
};

let lookUp: (pieId: PieId) => Promise<PieEnd | undefined> = () => Promise.resolve(undefined);

/** Called at start-up by the feature that puts money into pies by itself: it says what else ends with one. */
export const setPieEnd = (next: typeof lookUp): void => void (lookUp = next);
export const getPieEnd = (pieId: PieId): Promise<PieEnd | undefined> => lookUp(pieId);
