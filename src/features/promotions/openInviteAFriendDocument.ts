import { openDocument } from '@/core/documents/openDocument';
import { localisationStore } from '@/core/l10n/localisationStore';
import { getCurrentTheme } from '@/core/ui/theme';
import { getCustomerDealer } from '@/store/customer/customer';
import { getInviteAFriendFaqUrl, getInviteAFriendTermsUrl } from './invite/inviteAFriendInfo';

export function openInviteAFriendDocument(document: 'faq' | 'terms'): void {
  const { currentTranslationLanguageCode: language } = localisationStore.getState();
  const dealer = getCustomerDealer();
  const url =
    document === 'faq'
      ? getInviteAFriendFaqUrl(language, getCurrentTheme().contentType, dealer)
      : getInviteAFriendTermsUrl(language, dealer);
  openDocument({ type: 'webview', url, shouldAvoidKeyboard: true });
}
