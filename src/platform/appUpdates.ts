/** The service that brings new versions of the script without the store. To plug one in, give it to `connectUpdateService`. */
type UpdateService = { isUpdateAvailable: () => Promise<boolean>; downloadUpdate: () => Promise<void> };

let service: UpdateService | undefined;

/** @public */
export const connectUpdateService = (next: UpdateService): void => void (service = next);

export const getUpdateService = (): UpdateService | undefined => service;
