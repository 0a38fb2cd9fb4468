import names from '../assets/texts/en/countries.json';

/** The codes of all that the app has a name for. */
export const worldCountries = Object.keys(names).flatMap((key) => /^Country\.([A-Z]{2})$/.exec(key)?.[1] ?? []);
