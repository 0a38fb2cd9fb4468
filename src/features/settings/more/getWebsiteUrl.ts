import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';

const paths: Partial<Record<string, string>> = {
  EQUITY: 'invest',
  CASH_ISA: 'isa?cash-isa',
  CFD: 'cfd',
  ISA: 'isa',
  SIPP: 'sipp',
  CRYPTO: 'crypto',
};

/** What the website says of such an account. */
export const getWebsiteUrl = (languageCode: string, tradingType: string): string =>
  `${getWebsiteBaseUrl()}/${languageCode}/${paths[tradingType] ?? ''}`;
