/** Browsers let no page open theirs. */
export const openPhoneSettings = async (): Promise<void> => {};

export const hasPhoneSettings: boolean = false;
