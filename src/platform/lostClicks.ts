/** Phones have none. */
export const makeUpForLostClicks: () => void = () => {};
