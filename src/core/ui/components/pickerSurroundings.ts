import type { PermissionStatus } from '@/core/schemas/permissions';

/** What pickers need of the rooms above. */
type Surroundings = {
  /** A picker takes the app out of focus, which must not lock it. */
  suspendLock: () => void;
  resumeLock: () => unknown;
  getCameraPermission: () => PermissionStatus | undefined;
  setCameraPermission: (status: PermissionStatus) => void;
};

let surroundings: Surroundings = {
  suspendLock() {},
  resumeLock() {},
  getCameraPermission: () => undefined,
  setCameraPermission() {},
};

export const getPickerSurroundings = (): Surroundings => surroundings;

/** Once, at start-up. */
export function setPickerSurroundings(actual: Surroundings): void {
  surroundings = actual;
}
