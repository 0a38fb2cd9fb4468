export const prepareAuthSession = (): (() => void) => () => {};

/** None opens over the app: a tab of its own hands the link on to this one. */
export const openAuthSession = undefined;
