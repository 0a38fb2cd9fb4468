import { getWebsiteBaseUrl } from '@/core/api/apiConfiguration';
import type { Dealer, TradingType } from '@/core/schemas/accountKinds';

export type ClientDocumentId = 'invest-terms' | 'issuer-cardholder-agreement' | 'privacy-policy' | 'terms-and-fees';

/** Where the website has a document for such customers. */
export const getClientDocumentUrlForId = (id: ClientDocumentId, tradingType: TradingType, dealer: Dealer, languageCode: string): string =>
  `${getWebsiteBaseUrl()}/documents/${dealer}/${tradingType}/${languageCode}/${id}.pdf`;
