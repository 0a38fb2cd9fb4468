import { Avatar } from '@/core/ui/Avatar';
import { CoreView } from '@/core/ui/CoreView';
import { ContactPlaceholderIcon } from './ContactPlaceholderIcon';
import type { Contact } from './contactsSlice';
import { getContactInitials } from './getContactTitle';

/** Their picture, else their initials; a silhouette of whom only a number or an address is known. */
export function ContactAvatar({ contact, size }: { contact: Contact; size: number }) {
  if (contact.name || contact.imageUri) {
    return <Avatar size={size} round source={contact.imageUri} fallbackString={getContactInitials(contact)} />;
  }
  return (
    <CoreView borderRadius={size / 2} backgroundColor="altBackground">
      <ContactPlaceholderIcon size={size} />
    </CoreView>
  );
}
