import { useInstrument } from './instrumentsStore';

/** Names a button that stands in each of many rows: "Cancel order: Cadence Robotics". */
export function useInstrumentActionLabel(action: string | undefined, ticker: string): string {
  return `${action}: ${useInstrument(ticker)?.fullName ?? ticker}`;
}
