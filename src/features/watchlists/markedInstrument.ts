import { createContext, useContext } from 'react';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';

/** For lists beside something else that shows an instrument: that one's row is marked. */
export const MarkedInstrumentContext = createContext<string | undefined>(undefined);

export function useIsInstrumentMarked(ticker: string): boolean {
  const marked = useContext(MarkedInstrumentContext);
  const isOpen = instrumentScreen.useIsOpen({ ticker });
  return marked === undefined ? isOpen : marked === ticker;
}
