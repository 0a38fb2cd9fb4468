import type { InviteAFriendInvite } from '@/core/schemas/promotions';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ContactAvatar } from './ContactAvatar';
import type { Contact } from './contactsSlice';

type Props = { invite: InviteAFriendInvite; contact: Contact | undefined; size: number };

/** Who was invited, and how far they have come. */
export function InviteAFriendDashboardInvitePreviewCircle({ invite, contact, size }: Props) {
  const share = invite.status === 'ongoing' ? invite.progress / 100 : Number(invite.status === 'completed');
  const inner = Math.round(size * 0.84);
  return (
    <ProgressRing
      size={size}
      width={size > 60 ? 4 : 2.5}
      share={share}
      color="positive"
      trackColor={invite.status === 'expired' ? 'transparent' : 'stroke'}
      aria-hidden
    >
      {contact ? (
        <ContactAvatar contact={contact} size={inner} />
      ) : (
        <CoreView
          width={inner}
          height={inner}
          borderRadius={inner / 2}
          alignItems="center"
          justifyContent="center"
          backgroundColor="altBackground"
        >
          <CoreText.Master plain allowFontScaling={false} fontSize={inner * 0.4} lineHeight={inner * 0.5} weight={500} color="text2">
            ?
          </CoreText.Master>
        </CoreView>
      )}
    </ProgressRing>
  );
}
