import { notBuilt } from '@/core/util/notBuilt';

export type NewInstrument = { ticker: string; ipoTime?: string | null; initialPrice?: number | null };

/** Tells of every record that the catalogue gets. */
export const onNewInstrumentsReceived = (
  _listener: (payload: { instruments: Readonly<Record<string, NewInstrument | undefined>> }) => unknown,
): void => notBuilt('the catalogue of instruments');
