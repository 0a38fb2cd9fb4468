/** Phones' lists don't wait. */
export const hurryLists: () => void = () => {};
