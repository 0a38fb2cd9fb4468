import { useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { getLocalizedKeyWithSuffixVariations } from '@/core/l10n/specificTranslate';
import { type TextValues, type Translate, translate } from '@/core/l10n/translate';
import type { Dealer } from '@/core/schemas/accountKinds';
import type { InviteAFriendCampaignInfo, InviteAFriendInfo, InviteAFriendInvite } from '@/core/schemas/promotions';
import { getWebsiteTheme } from '@/core/ui/getWebsiteTheme';
import { settings } from '@/core/util/buildSettings';
import { ServerTime } from '@/core/util/serverTime';
import { getCustomerDealer } from '@/store/customer/customer';

export const useInviteAFriendInfo = (): InviteAFriendInfo => useFeaturesEdgeFlag('bonusPrograms').inviteAFriend;

export function useHasInviteAFriendCampaign(): boolean {
  const info = useInviteAFriendInfo();
  return info.eligible && info.hasCampaign;
}

export const getHasActiveCampaign = ({ from, to }: InviteAFriendCampaignInfo, time: number): boolean => time >= from && (!to || time <= to);

/** The friend has done their part, and the customer's own share may still come. */
export const isShareAhead = (invite: InviteAFriendInvite): boolean =>
  invite.status === 'completed' && !invite.referrerDidReceiveBonus && (invite.referrerBonusExpirationDate ?? 0) > ServerTime.now();

export const getInviteAFriendFaqUrl = (languageCode: string, contentType: 'light' | 'dark', dealer: Dealer | undefined): string =>
  `${settings.websiteUrl}/${languageCode}/FAQ?mobile&scroll&cId=${dealer === 'ZELVAU' ? 10 : 9}&theme=${getWebsiteTheme(contentType)}`;

export const getInviteAFriendTermsUrl = (languageCode: string, dealer: Dealer | undefined): string =>
  `${settings.websiteUrl}/legal-documentation${dealer === 'ZELVAU' ? '/au' : ''}/Invite-a-Friend-terms_${languageCode.toUpperCase()}.pdf`;

/** For workflows; components have `useDealerSpecificTranslate`. */
export const translateForDealer = (key: string, params?: TextValues): string => {
  const dealer = getCustomerDealer();
  return getLocalizedKeyWithSuffixVariations({ translate: translate as Translate, key, params, suffixes: dealer ? [dealer] : [] }) ?? '';
};
