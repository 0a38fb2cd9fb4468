import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { Community } from '@/core/schemas/socialCommunities';

/** How many read and write there, in one line. */
export function useCommunityInfoText(community: Community | null | undefined, { withPosts = false } = {}): string {
  const translate = useTranslate();
  const format = useNumberFormatter('compact');
  const isEnglish = useTranslationLanguageCode() === 'en';
  if (!community) return '';
  const { name, members, posts } = community;
  const count = format(members);
  const membersText =
    isEnglish && name === 'Memes'
      ? `${count} ${members === 1 ? 'memer' : 'memers'}`
      : translate(members === 1 ? 'social.community.members.singular' : 'social.community.members.plural', { members: count });
  const postsText =
    withPosts && translate(posts === 1 ? 'social.community.posts.singular' : 'social.community.posts.plural', { posts: format(posts) });
  return [membersText, postsText].filter(Boolean).join(' · ');
}
