/** In which language a page is read out. Phones ask the device. */
export const setPageLanguage: (code: string) => void = () => {};
