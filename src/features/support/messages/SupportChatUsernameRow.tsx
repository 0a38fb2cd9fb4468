/*
 * Draws one line about a sender: a small avatar, the name cut to a single line, a badge if it is
 * the bot, and the formatted time. The username alone decides whether it is the bot, and that one
 * check steers both the badge and the avatar.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useChatDateFormatter } from '../chat/formatChatDate';
import { SupportChatAvatar } from '../chat/SupportChatAvatar';
import { isSupportChatUsernameOfBot } from '../supportChatRecords';

type Props = { username: string; avatarUrl?: string; time: number };

/** Who has written what stands below, and since when. */
export function SupportChatUsernameRow({ username, avatarUrl, time }: Props) {
  const translate = useTranslate();
  const formatDate = useChatDateFormatter();
  // For the bot the avatar gets an undefined name and has just avatarUrl to go by; the name still
  // stands in the text beside it.
  const isBot = isSupportChatUsernameOfBot(username);
  return (
    <CoreRow gap={8} marginTop={10} marginBottom={7}>
      <SupportChatAvatar size={20} avatarUrl={avatarUrl} name={isBot ? undefined : username} />
      <CoreText.DescriptionStrong plain lineHeight="compact" numberOfLines={1} flexShrink={1}>
        {username}
      </CoreText.DescriptionStrong>
      {isBot && (
        <CoreView paddingHorizontal={7} borderRadius={9} backgroundColor="highlightNeutral">
          <CoreText.TinyCaption lineHeight={18} weight={500}>
            {translate('support-chat.bot')}
          </CoreText.TinyCaption>
        </CoreView>
      )}
      <CoreText.FinePrint lineHeight="compact" color="text2" monospacedDigits>
        {formatDate(time, true)}
      </CoreText.FinePrint>
    </CoreRow>
  );
}
