import { type Result, err, ok } from '@/core/util/result';
import type { ValidateInstrument } from './instrumentValidations';
import { searchScreen } from './searchScreen';

/**
 * Lets the customer pick an instrument for something else. Answers exactly once, when the search has gone again: what opens next
 * finds nothing in its way. Not ok when it was closed without a pick, or didn't open.
 */
export async function selectInstrumentFromSearch(
  sourceUI: string,
  { instrumentValidations }: { instrumentValidations?: readonly ValidateInstrument[] } = {},
): Promise<Result<{ ticker: string }, Error>> {
  let picked: string | undefined;
  await searchScreen.openAndWait(
    {
      mode: 'select-instrument',
      sourceUI,
      instrumentValidations,
      folderNavigationHistory: [],
      onInstrumentPress(ticker) {
        picked ??= ticker;
        searchScreen.closeAllModals();
      },
    },
    { strategy: 'modal' },
  );
  return picked === undefined ? err(new Error('screen closed')) : ok({ ticker: picked });
}
