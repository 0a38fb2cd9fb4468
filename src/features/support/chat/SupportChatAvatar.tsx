/*
 * Shows the answering person's picture, with the name as fallback, or the company's picture for
 * the current theme when both are missing or empty.
 */
import { Avatar } from '@/core/ui/Avatar';
import { themeImages } from '@/core/ui/images/themeImages';
import { useThemeContentType } from '@/core/ui/theme';

type Props = {
  size: number;
  /** Of the person who answers. Without one it is the company's. */
  avatarUrl?: string | null;
  name?: string | null;
};

export function SupportChatAvatar({ size, avatarUrl, name }: Props) {
  const company = themeImages.zelvio_avatar()[useThemeContentType()];
  return avatarUrl || name ? (
    <Avatar round size={size} source={avatarUrl || undefined} fallbackString={name || undefined} />
  ) : (
    <Avatar round size={size} source={company} testID="chatbot-avatar" />
  );
}
