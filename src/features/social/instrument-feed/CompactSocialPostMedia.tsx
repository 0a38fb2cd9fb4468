/*
 * Draws the one tile beside a compact post and decides what pressing it does. A deleted post has
 * no tile; otherwise a link comes before a picture, and a post with neither gets nothing, which
 * leaves the whole width to the text. Links are opened through a store action, pictures in the
 * full-screen viewer.
 */
import { memo } from 'react';
import { dispatch } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type FeedMessage, getBaseMessage } from '@/core/schemas/socialMessages';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { messagesSlice } from '../messages/messagesSlice';
import { openFullScreenMessageImageViewer } from '../messages/openFullScreenMessageImageViewer';

/**
 * Also used by the compact post for the height of its text row and by its skeleton, so a change
 * here alters the sum behind ItemHeight there.
 */
export const CompactMediaSize = { width: 100, height: 130 };

type Props = { post: FeedMessage; sourceUI: string; marginLeft?: number };

/** The page that a post links to, or else its picture. */
export const CompactSocialPostMedia = memo(function CompactSocialPostMedia({ post, sourceUI, marginLeft }: Props) {
  const translate = useTranslate();
  const message = getBaseMessage(post);
  const { author, deletedBy, domain, images, linkPreviewData: link } = message;
  // Only the first picture is shown, and a missing list counts as an empty one.
  const [image] = images ?? [];
  // Has to stay ahead of the link and the picture, or a deleted post would still show them.
  if (deletedBy) return null;
  if (link) {
    const { url } = link;
    // Given to the tile only if the link has a url; without one the tile is still drawn but has no
    // press handler.
    const open = () => dispatch(messagesSlice.actions.entity.openUrl(message.id, { url, isPreview: true, sourceUI, message }));
    return (
      <Tile marginLeft={marginLeft} role="link" aria-label={translate('social.link-preview.open')} onPress={url ? open : undefined}>
        {link.image ? (
          <CoreImage source={link.image.url} {...CompactMediaSize} resizeMode="cover" />
        ) : (
          <Icon name="social-messaging-missing-image" size={24} color="altIcon" />
        )}
        <Icon
          name="social-messaging-external-link-small"
          size={12}
          containerSize={24}
          position="absolute"
          right={8}
          bottom={8}
          backgroundColor="overlayBackground"
        />
      </Tile>
    );
  }
  if (!image) return null;
  // The viewer gets the fields of the original picture together with its author. The line below
  // the username is the community's name, and is left out for posts from any other domain.
  const openImage = () =>
    openFullScreenMessageImageViewer({
      ...image.original,
      profileUsername: author.username,
      profileAvatarUrl: author.avatarUrl,
      profileDecorations: author.decorations,
      captionBelowUsername: domain.type === 'community' ? domain.communityName : undefined,
    });
  return (
    <Tile marginLeft={marginLeft} aria-label={translate('social.image.open')} onPress={openImage}>
      <CoreImage source={image.original.url} {...CompactMediaSize} resizeMode="cover" />
    </Tile>
  );
});

/**
 * Size, corners and test id come after the caller's props and therefore win over them. That keeps
 * link and picture tiles equally large, whatever is passed in.
 */
function Tile(props: CoreViewProps) {
  return (
    <CoreView
      {...props}
      {...CompactMediaSize}
      borderRadius={15}
      overflow="hidden"
      alignItems="center"
      justifyContent="center"
      backgroundColor="altBackground"
      testID="compact-post-media"
    />
  );
}
