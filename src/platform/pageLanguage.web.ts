/*
 * Sets the root element's `lang`, by which screen readers choose a voice.
 */
import type * as phone from './pageLanguage';

export const setPageLanguage: typeof phone.setPageLanguage = (code) => void (document.documentElement.lang = code);
