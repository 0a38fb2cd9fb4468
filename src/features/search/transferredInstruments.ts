let useIsTransferred: (ticker: string) => boolean = () => false;

/** Called at start-up by the feature that brings holdings here: it knows which ones its customer has chosen. */
export const setUseIsTransferred = (hook: typeof useIsTransferred): void => void (useIsTransferred = hook);
export const useIsInstrumentTransferred: typeof useIsTransferred = (ticker) => useIsTransferred(ticker);
