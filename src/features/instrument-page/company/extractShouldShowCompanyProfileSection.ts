import type { Instrument } from '@/features/instruments/instrument';

/** A fund or a currency has no company behind it. */
export const extractShouldShowCompanyProfileSection = (instrument: Pick<Instrument, 'type'> | null | undefined): boolean =>
  instrument?.type === 'STOCK' || instrument?.type === 'CRYPTO';
