import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { openContactUsActionSheet } from './contactUs';
import { createConversation } from './conversations';

export const ContactUsButton = () => (
  <CoreButton.Icon
    icon="more"
    iconSize={24}
    aria-label={useTranslate()('Accessibility.more')}
    onPress={() => openContactUsActionSheet(createConversation)}
  />
);
