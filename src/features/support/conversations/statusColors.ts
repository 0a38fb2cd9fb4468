import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import type { SupportChatConversationStatus } from '../supportChatRecords';

export function useStatusColor(status: SupportChatConversationStatus | undefined): ColorCode {
  const { brand, text1, text2 } = useColors();
  return status === 'AWAITING_RESPONSE' ? brand : status === 'AGENT_IS_COMING_SOON' ? text2 : text1;
}
