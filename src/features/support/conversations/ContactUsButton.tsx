import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { createConversation } from '../chat/conversations';
import { openContactUsActionSheet } from './contactUs';

export const ContactUsButton = () => (
  <CoreButton.Icon
    icon="more"
    iconSize={24}
    aria-label={useTranslate()('Accessibility.more')}
    onPress={() => openContactUsActionSheet(createConversation)}
  />
);
