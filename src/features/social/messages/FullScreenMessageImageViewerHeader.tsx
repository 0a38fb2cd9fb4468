/*
 * Draws the bar above a picture shown on the full screen: who posted it on the left, sharing and
 * closing on the right. The viewer passes in the picture's address and the way to close, and the
 * sharing hook supplies both the action and its progress.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ProfileDecoration } from '@/core/schemas/socialProfiles';
import { useShareFile } from '@/core/ui/components/useShareFile';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { ProfileAvatar } from '../ProfileAvatar';
import { MessageMeta } from './MessageMeta';

type Props = {
  imageUrl: string;
  close: () => void;
  /**
   * Avatar and username count only together. If either is missing or empty, an empty view takes up
   * the space instead, which keeps the buttons at the right edge.
   */
  profileAvatarUrl?: string;
  profileUsername?: string;
  profileDecorations?: readonly ProfileDecoration[];
  captionBelowUsername?: string;
};

/**
 * `memo` compares props by identity, so a new `close` or a new array of decorations at each render
 * would undo its use.
 */
export const FullScreenMessageImageViewerHeader = memo(function FullScreenMessageImageViewerHeader({
  imageUrl,
  close,
  profileAvatarUrl,
  profileUsername,
  profileDecorations,
  captionBelowUsername,
}: Props) {
  const translate = useTranslate();
  const { white } = useColors();
  // While the file is being fetched the share button shows that it is loading.
  const [share, isDownloading] = useShareFile(imageUrl);
  return (
    // Also read on a bright picture that is as high as the screen.
    <CoreRow paddingHorizontal={20} minHeight={60} backgroundColor="overlay">
      {profileAvatarUrl && profileUsername ? (
        <>
          <ProfileAvatar size={40} avatarUrl={profileAvatarUrl} />
          <MessageMeta
            flex={1}
            marginLeft={10}
            username={profileUsername}
            decorations={profileDecorations}
            textSize="medium"
            captionBelowUsername={captionBelowUsername}
            profileUsernameColor={white}
          />
        </>
      ) : (
        <CoreView flex={1} />
      )}
      <CoreButton.Icon
        icon="share-platform-mobile"
        iconSize={24}
        iconColor="white"
        textColor="white"
        loading={isDownloading}
        aria-label={translate('social.actions.share')}
        onPress={share}
      />
      <CoreButton.Icon icon="close-small" iconSize={20} iconColor="white" aria-label={translate('Accessibility.close')} onPress={close} />
    </CoreRow>
  );
});
