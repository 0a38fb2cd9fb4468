/** A number that the service sent as text; nothing unless the whole text is one. `amountTyping` reads what people type. */
export function readNumber(text: string): number | undefined {
  const number = /^\s*[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d+)?\s*$/i.test(text) ? Number(text) : NaN;
  return Number.isFinite(number) ? number : undefined;
}

/** Nothing for zero and less: nobody may trade at that. */
export function readPrice(text: string): number | undefined {
  const price = readNumber(text);
  return price && price > 0 ? price : undefined;
}
