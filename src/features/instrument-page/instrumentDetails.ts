import { z } from 'zod';
import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { EndpointError } from '@/core/api/endpointTypes';
import { type Dealer, DealerSchema, type TradingType } from '@/core/schemas/accountKinds';
import { type Result, ok } from '@/core/util/result';
import { awaitBriefly } from '@/core/util/time';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import type { Instrument, InstrumentType } from '@/features/instruments/instrument';
import { extractShowInstrumentDetailsWorkingHours } from '@/features/instruments/instrumentFacts';
import { getOpenCloseInfoForInstrument } from '@/features/instruments/tradingHours';
import { getIsInstrumentViewOnly } from '@/features/instruments/viewOnly';
import {
  getAccountCurrencyCode,
  getAccountTradingType,
  getCustomerDealer,
  getCustomerId,
  getIsAccountReadyToTrade,
} from '@/store/customer/customer';
import { type InstrumentDocument, InstrumentDocumentSchema } from './details/instrumentDetailsSchemas';

export const useGetInstrumentDocuments = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentDocuments',
      method: 'GET',
      path: '/rest/v2/instrument-documents',
      payload: { query: { ticker: z.string(), dealer: DealerSchema } },
      response: z.object({ documents: z.array(InstrumentDocumentSchema) }),
    },
    options: { retryAttempts: 2 },
  },
});

/** Tickers of the same instrument on other exchanges. */
export const useGetInstrumentOtherListings = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getListingsOnOtherExchanges',
      method: 'GET',
      path: '/rest/instrumentarium/v1/instruments/other-listings',
      payload: { query: { ticker: z.string(), preferredCurrency: z.string().optional(), accountDealer: DealerSchema } },
      response: z.array(z.string()),
    },
    options: { retryAttempts: 2 },
  },
  writeTo: (tickers) => void fetchInstrumentsByTickers(tickers),
});

const InstrumentAdditionalInfoSchema = z.object({
  margin: z.number(),
  shortInterest: z.number(),
  longInterest: z.number(),
  shortInterestDailyRate: z.number(),
  longInterestDailyRate: z.number(),
  interestChargeTime: z.string(),
});

/** What holding a CFD costs. */
export const useGetCfdInstrumentAdditionalInfo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdInstrumentAdditionalInfo',
      method: 'GET',
      path: '/rest/v1/cfd/instruments/trading-info',
      payload: { query: { ticker: z.string() } },
      response: InstrumentAdditionalInfoSchema,
    },
  },
});

type MaybeInstrument = Instrument | null | undefined;

/** The paper of a CFD depends on its kind alone, and what can't be traded has none. */
export const shouldFetchInstrumentDocuments = (instrument: MaybeInstrument, isViewOnly: boolean): boolean =>
  !isViewOnly && instrument?.category !== 'CFD';

export const getInstrumentDocumentsPayload = (instrument: MaybeInstrument, dealer: Dealer | undefined, isViewOnly: boolean) =>
  instrument && dealer && shouldFetchInstrumentDocuments(instrument, isViewOnly) ? { query: { ticker: instrument.ticker, dealer } } : null;

export const getInstrumentOtherListingsPayload = (ticker: string, dealer: Dealer | undefined, preferredCurrency: string | undefined) =>
  dealer ? { query: { ticker, preferredCurrency, accountDealer: dealer } } : null;

/** Only who can trade CFDs is told what one costs. */
export const getCfdInstrumentAdditionalInfoPayload = (
  { category, ticker }: Instrument,
  tradingType: TradingType | undefined,
  isReadyToTrade: boolean,
) => (category === 'CFD' && tradingType === 'CFD' && isReadyToTrade ? { query: { ticker } } : null);

/** All that the details show; what is late joins them once they are open. Only without the trading hours they aren't worth opening. */
export async function fetchInstrumentDetailsData(instrument: Instrument): Promise<Result<null, EndpointError>> {
  const dealer = getCustomerDealer();
  const documents = getInstrumentDocumentsPayload(instrument, dealer, getIsInstrumentViewOnly(instrument.ticker));
  const listings = getInstrumentOtherListingsPayload(instrument.ticker, dealer, getAccountCurrencyCode());
  const costs = getCfdInstrumentAdditionalInfoPayload(instrument, getAccountTradingType(), getIsAccountReadyToTrade());
  const further = [
    documents && useGetInstrumentDocuments.execute(documents),
    listings && useGetInstrumentOtherListings.execute(listings),
    costs && useGetCfdInstrumentAdditionalInfo.execute(costs),
  ];
  const [hours] = await Promise.all([
    extractShowInstrumentDetailsWorkingHours(instrument) ? getOpenCloseInfoForInstrument(instrument) : undefined,
    awaitBriefly(Promise.all<unknown>(further)),
  ]);
  return hours && !hours.ok ? hours : ok(null);
}

/** For one customer in ten; the others' details load when they open them. */
export async function prefetchInstrumentDetailsData(instrument: Instrument): Promise<void> {
  const customerId = getCustomerId();
  if (customerId !== undefined && customerId % 10 === 0) await fetchInstrumentDetailsData(instrument);
}

const kidNames: Partial<Record<InstrumentType, string>> = {
  ETF: 'Equity',
  STOCK: 'Equity',
  FOREX: 'FX-Pair',
  INDEX: 'Index',
  CRYPTO: 'Crypto-FX-Pair',
  FUTURES: 'Commodity',
  TREASURY: 'Bond',
};

export function getDefaultKidDocumentName(type: InstrumentType, dealer: Dealer): string | undefined {
  const name = type === 'CRYPTO' && dealer === 'KORAUK' ? undefined : kidNames[type];
  return name && `${name}-Key-Information-Document`;
}

const kidFolders: Partial<Record<Dealer, string>> = {
  ZELVAU: 'legal-documentation/au/cfd',
  KORAUK: 'legal-documentation/uk/cfd',
  ZELVCY: 'legal-documentation/cy/cfd',
  ZELVDE: 'legal-documentation/zelv-de/cfd',
};

/** Where the key information on CFDs of that type stands. */
function getKidUrl(type: InstrumentType, dealer: Dealer, languageCode: string): string | undefined {
  const website = getWebsiteBaseUrl();
  const name = getDefaultKidDocumentName(type, dealer);
  if (!name) return `${website}/${languageCode}/kid-documents${dealer === 'KORA' ? '-bg' : ''}`;
  if (dealer === 'KORA') return `${website}/legal-documentation-bg/${languageCode}/${name}.pdf`;
  const folder = kidFolders[dealer];
  return folder && `${website}/${folder}/${name}_${languageCode.toUpperCase()}.pdf`;
}

export function getInstrumentKidDocumentUrl(
  instrument: MaybeInstrument,
  documents: InstrumentDocument[] | null | undefined,
  dealer: Dealer | undefined,
  languageCode: string,
  isViewOnly: boolean,
): InstrumentDocument[] | undefined {
  if (!instrument || isViewOnly) return undefined;
  if (instrument.category !== 'CFD') return documents ?? undefined;
  const url = dealer && getKidUrl(instrument.type, dealer, languageCode);
  return url ? [{ localizationKey: 'Documents.keyInformation', url }] : undefined;
}
