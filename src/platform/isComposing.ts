/** Whether the key belongs to an input method, such as one for Japanese. Safari says so of the last one, which takes the word, by its code alone. */
export const isComposing = (event: { isComposing: boolean; keyCode: number }): boolean => event.isComposing || event.keyCode === 229;
