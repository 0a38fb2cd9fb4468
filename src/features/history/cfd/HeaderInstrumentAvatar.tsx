/*
 * Draws an instrument's avatar at a fixed size of 32.
 */
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';

export const HeaderInstrumentAvatar = ({ ticker }: { ticker: string }) => <InstrumentAvatar ticker={ticker} size={32} />;
