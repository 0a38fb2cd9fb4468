import type { AppVariant } from '@/core/util/buildSettings';

let appVariant: AppVariant | undefined;

/** For what reads the variant apart from the store. Absent until the start-up sets it. */
export const getAppVariant = (): AppVariant | undefined => appVariant;

export function setAppVariant(variant: AppVariant): void {
  appVariant = variant;
}
