/** By the tags themselves: all that is to know of a locale takes a slow phone's browser a tenth of a second. */
export const getDeviceLanguageCodes = (): string[] => navigator.languages.map((tag) => tag.split('-', 1)[0]!);

export const getDeviceCountryCode = (): string | undefined => /-([A-Z]{2})\b/.exec(navigator.language)?.[1];
