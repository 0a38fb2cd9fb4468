/*
 * Opens a client document in a web view, choosing its address by trading type, dealer and current
 * language.
 */
import { type ClientDocumentId, getClientDocumentUrlForId } from '@/core/documents/clientDocuments';
import { openDocument } from '@/core/documents/openDocument';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { isSupportedOnboardingDealer } from '@/core/schemas/accountKinds';
import { getAccountTradingType, getCustomerDealer } from '@/store/customer/customer';

/** Of the current account. False when there is none for its customer. */
export function openClientDocument({ document }: { document: ClientDocumentId }): boolean {
  // Read at each call, so a switch of account counts at the next press.
  const [tradingType, dealer] = [getAccountTradingType(), getCustomerDealer()];
  if (!tradingType || !isSupportedOnboardingDealer(dealer)) return false;
  // The result of opening isn't looked at: true means only that an address could be chosen.
  openDocument({ type: 'webview', url: getClientDocumentUrlForId(document, tradingType, dealer, getCurrentTranslationLanguageCode()) });
  return true;
}
