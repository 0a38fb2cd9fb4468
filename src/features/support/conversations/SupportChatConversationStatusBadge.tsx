import Color from 'color';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import type { SupportChatConversationStatus } from '../supportChatRecords';
import { useStatusColor } from './statusColors';

/** How far the request is. Nothing for what has no words. */
export function SupportChatConversationStatusBadge({ status }: { status: SupportChatConversationStatus }) {
  const { altBackground, highlightNeutral } = useColors();
  const translate = useTranslate();
  const color = useStatusColor(status);
  if (status === 'UNKNOWN' || status === 'NONE') return null;
  const backgrounds = {
    WORKING_ON_IT: highlightNeutral,
    AWAITING_RESPONSE: Color(color).alpha(0.1).string() as ColorCode,
    AGENT_IS_COMING_SOON: altBackground,
  };
  return (
    <CoreRow
      alignSelf="flex-start"
      gap={6}
      marginTop={10}
      paddingVertical={4}
      paddingLeft={8}
      paddingRight={10}
      borderRadius={12}
      backgroundColor={backgrounds[status]}
    >
      <CoreView width={6} height={6} borderRadius={3} backgroundColor={color} />
      <CoreText.Caption lineHeight="compact" weight={500} color={color}>
        {translate(`support-chat.status.${status}`)}
      </CoreText.Caption>
    </CoreRow>
  );
}
