/*
 * Draws the user's own avatar beside a rounded box that looks like a text input but takes no text.
 * The box shows the given text and passes a press on to the parent; the avatar lies outside the
 * pressable part.
 */
import { memo } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { OwnProfileAvatar } from '../profile/OwnProfileAvatar';

/**
 * Margins and flex are spread onto the outer row, so a parent places the avatar and the box as
 * one.
 */
type Props = Pick<CoreViewProps, MarginKey | 'flex'> & {
  text: string;
  onPress: () => void;
  showEmptyAvatarIfNoSocialProfile?: boolean;
};

/** Looks like a field, and leads to one. */
export const FakeCommentInput = memo(function FakeCommentInput({ text, onPress, showEmptyAvatarIfNoSocialProfile, ...layout }: Props) {
  return (
    <CoreRow {...layout}>
      <OwnProfileAvatar size={30} marginRight={10} showEmptyAvatarIfNoSocialProfile={showEmptyAvatarIfNoSocialProfile} />
      <CoreView
        flex={1}
        minHeight={40}
        justifyContent="center"
        paddingHorizontal={15}
        borderRadius={20}
        backgroundColor="altBackground"
        onPress={onPress}
        testID="fake-comment-input"
      >
        <CoreText.DescriptionLight lineHeight="compact" color="text2">
          {text}
        </CoreText.DescriptionLight>
      </CoreView>
    </CoreRow>
  );
});
