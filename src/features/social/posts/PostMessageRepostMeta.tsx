/*
 * Draws the line that names a reposter, worded differently when it is the reader's own repost. A
 * press reports the reposter's id, except on that person's own profile screen, where it would lead
 * to the page already open.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import type { Repost } from '@/core/schemas/socialMessages';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { socialProfileScreen } from '../socialProfileScreen';

type Props = { repost: Repost; onReposterNamePress: (profileId: string) => void };

/** Says above a post who has passed it on. */
export const PostMessageRepostMeta = memo(function PostMessageRepostMeta({ repost: { author }, onReposterNamePress }: Props) {
  const translate = useTranslate();
  // Until the own profile has loaded, its id is undefined and the comparison fails, so the
  // reader's own repost is at first worded with the username.
  const isOwn = useGetOwnSocialProfile({}).data?.data.id === author.id;
  const page = useOptionalScreenProps<{ id?: string }>();
  // Screen and id must both match: on Ann's profile, a repost by Ben can still be pressed. Where
  // there are no screen props, the line can be pressed too.
  const isThere = page?.navigation?.screenId === socialProfileScreen.id && page.id === author.id;
  return (
    <CoreRow
      alignSelf="flex-start"
      gap={6}
      paddingVertical={4}
      marginVertical={-4}
      onPress={isThere ? undefined : () => onReposterNamePress(author.id)}
      testID="repost-meta"
    >
      <Icon name="recurring-size-small" size={12} color="text2" />
      <CoreText.Caption plain fontSize={12} lineHeight="compact" numberOfLines={1} flexShrink={1} color="text2">
        {isOwn ? translate('social.current.reposted') : translate('social.author.reposted', { authorUsername: author.username })}
      </CoreText.Caption>
    </CoreRow>
  );
});
