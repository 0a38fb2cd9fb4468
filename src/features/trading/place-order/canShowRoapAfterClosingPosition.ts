/** A moment to ask for a rating: it closed with a gain, and the account as a whole hasn't lost. */
export const canShowRoapAfterClosingPosition = (ppl: number, cashResult = 0, realisedResult = 0): boolean =>
  ppl > 0 && cashResult + realisedResult >= 0;
