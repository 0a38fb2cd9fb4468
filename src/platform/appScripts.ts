/** In a browser most of the app's code comes when it is needed, and may not come. On a phone it is all there. */
export const canScriptsBeMissing: boolean = false;

export const isMissingScript = (_error: unknown): boolean => false;

/** Asks once more for what gets lost on the way, before anybody hears of it. */
export const retryLostScripts = (): void => {};

/** Tells of each one that can't be had, whoever needs it. */
export const listenToMissingScripts = (_listener: () => void): void => {};

/** Whether this version's scripts have made way for a newer one's. */
export const isNewVersionOut = async (): Promise<boolean> => false;

/** What `load` asks for comes behind all that somebody waits for. */
export const loadBehindOthers = <Loaded>(load: () => Promise<Loaded>): Promise<Loaded> => load();
