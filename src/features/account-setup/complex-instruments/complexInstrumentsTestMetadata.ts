import type { ComplexInstrumentsTestType } from '../complexInstrumentsEndpoints';

/** Where a customer stands on the way to crypto ETNs. */
export type CryptoETNInfo = {
  restrictedInvestorConsentAccepted: boolean;
  testPassed: boolean;
  cooldownUntil?: string | null;
  reflectionUntil?: number | null;
  cryptoETNConsentAccepted: boolean;
};

/** What each screen of a test gets. */
export type ComplexInstrumentsTestMetadata = {
  sourceUI: string;
  testType: ComplexInstrumentsTestType;
  /** Until then the customer may go on without the test. */
  deadline?: string;
  info?: CryptoETNInfo;
};

const titles: Record<ComplexInstrumentsTestType, string> = {
  ETC: 'complex-instrument.etc-test-title',
  ETN: 'complex-instrument.etn-etp-test-title',
  ETF: 'complex-instrument.etf-etp-test-title',
  CRYPTO_ETN: 'complex-instrument.crypto-etn-title',
};

export const determineTestTypeLocalizationKey = (testType: ComplexInstrumentsTestType): string => titles[testType];
