import { memo, useEffect, useMemo, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { SearchNoResults, SearchNoResultsStandardTopMargin } from '@/core/ui/components/SearchNoResults';
import { SectionListWithWebScrollBar } from '@/core/ui/components/SectionListWithWebScrollBar';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { ContactsImage } from '@/core/ui/images/identityImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { ScrollMask, ScrollMaskDefaultGradientHeight } from '@/core/ui/ScrollMask';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useOneAtATime } from '@/core/util/hooks';
import { runUnlocked } from '@/features/verification/runUnlocked';
import { askForContacts } from '@/platform/contacts';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import { openPhoneSettings } from '@/platform/phoneSettings';
import { getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';
import { ContactAvatar } from './ContactAvatar';
import { type ContactsSection, getContactsSections, getIsContactRecommended, searchInContacts } from './contactRecords';
import { contactsSlice, selectContactById, selectContacts } from './contactsSlice';
import { getContactTitle } from './getContactTitle';
import { useInviteAFriendInfo } from './inviteAFriendInfo';
import { inviteAFriendSlice } from './inviteAFriendSlice';

const PADDING = 20;
const ROW_HEIGHT = 64;

/** The customer's friends, each with a button that invites them. */
export function InviteAFriendContactsScreenContent() {
  const translate = useTranslate();
  const permission = useReduxState((state) => getPermissionStatus(state, 'contacts'));
  const contacts = useReduxState(selectContacts);
  const fetch = useReduxAction(contactsSlice.actions.fetch);
  const [query, setQuery] = useState('');
  const isAllowed = permission === 'granted';

  useEffect(() => {
    if (isAllowed) fetch({ withRecommended: true });
  }, [isAllowed, fetch]);
  useEffect(() => {
    AmplitudeLogger.logEvent('invite-a-friend-contacts-open', { contactsPermisssionStatus: permission });
    // oxlint-disable-next-line react/exhaustive-deps -- as it was at the opening
  }, []);

  const contactsById = contacts.fetched ? contacts.data.contactsById : undefined;
  const sections = useMemo(() => {
    const all = Object.values(contactsById ?? {});
    // Keyboards that complete a word put a space after it.
    const searched = query.trim();
    return searched ? searchInContacts(all, searched) : getContactsSections(all, translate('invite-a-friend.contacts.recommended'));
  }, [contactsById, query, translate]);

  const getContent = () => {
    if (!isAllowed) return <PermissionRequest isRefused={permission === 'denied'} />;
    if (!contacts.fetched) return contacts.hasFailed ? <Retry onRetry={() => fetch({ withRecommended: true })} /> : <Loader />;
    if (sections.length === 0) return <SearchNoResults flex="unset" marginTop={SearchNoResultsStandardTopMargin} />;
    return (
      <SectionListWithWebScrollBar<{ contactId: string }, ContactsSection>
        sections={sections}
        keyExtractor={({ contactId }) => contactId}
        renderItem={renderItem}
        renderSectionHeader={renderSectionHeader}
        stickySectionHeadersEnabled
        initialNumToRender={20}
        {...dismissKeyboardOnDrag}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingBottom: ScrollMaskDefaultGradientHeight }}
      />
    );
  };
  return (
    <CoreView flex={1} backgroundColor="mainBackground">
      {isAllowed && (
        <CoreView paddingHorizontal={PADDING} paddingBottom={10}>
          <SearchBar
            placeholder={translate('contacts.search.placeholder')}
            query={query}
            onQueryChanged={setQuery}
            foundCount={contacts.fetched ? sections.flatMap(({ data }) => data).length : undefined}
            testID="contacts-search"
          />
        </CoreView>
      )}
      <CoreView flex={1}>{getContent()}</CoreView>
      <LinkFooter />
    </CoreView>
  );
}

/** Nobody needs it: the link can be shared without. */
function PermissionRequest({ isRefused }: { isRefused: boolean }) {
  const translate = useTranslate();
  const ask = useOneAtATime(async () => {
    const status = await runUnlocked(askForContacts);
    dispatch(permissionsSlice.actions.setPermission({ type: 'contacts', status, sourceUI: 'dialog' }));
  });
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, alignItems: 'center', justifyContent: 'center' }}>
      <PresentationView
        ImageComponent={ContactsImage}
        title={translate('contacts.access.title')}
        subtitle={translate(isRefused ? 'invite-a-friend.contacts.refused' : 'invite-a-friend.contacts.request-access-description')}
      />
      {isRefused ? (
        <CoreButton.PrimarySmall text={translate('UIControls.goToSettings')} onPress={openPhoneSettings} />
      ) : (
        <CoreButton.PrimarySmall text={translate('UIControls.allowAccess')} onPress={ask} testID="allow-contacts" />
      )}
    </CoreScrollView>
  );
}

const renderItem = ({ item, index, section }: { item: { contactId: string }; index: number; section: ContactsSection }) => (
  <ContactRow contactId={item.contactId} isLast={index === section.data.length - 1} />
);

const renderSectionHeader = ({ section }: { section: ContactsSection }) => <SectionTitle title={section.title} />;

function SectionTitle({ title }: { title: string }) {
  if (!title) return null;
  return (
    <CoreText.ContentTitle
      plain
      role="heading"
      lineHeight="compact"
      backgroundColor="mainBackground"
      paddingHorizontal={PADDING}
      paddingTop={14}
      paddingBottom={8}
    >
      {title}
    </CoreText.ContentTitle>
  );
}

const ContactRow = memo(function ContactRow({ contactId, isLast }: { contactId: string; isLast: boolean }) {
  const translate = useTranslate();
  const contact = useReduxState((state) => selectContactById(state, contactId));
  const share = useReduxAction(inviteAFriendSlice.actions.shareLink);
  const hasLink = useReferrerUrl() !== undefined;
  if (!contact) return null;
  const { phoneNumber, email, friendsOnZELV = 0, isInvited } = contact;
  const getDescription = () => {
    if (isInvited) return translate('invite-a-friend.contacts.invited');
    if (getIsContactRecommended(contact)) {
      return translate(friendsOnZELV === 1 ? 'invite-a-friend.contacts.friend' : 'invite-a-friend.contacts.friends', {
        count: friendsOnZELV,
      });
    }
    return phoneNumber ?? email;
  };
  const title = getContactTitle(contact);
  const description = getDescription();
  return (
    <CoreView paddingLeft={PADDING}>
      <CoreRow gap={12} minHeight={ROW_HEIGHT} paddingRight={PADDING} paddingVertical={8}>
        <ContactAvatar contact={contact} size={40} />
        <CoreView flex={1} gap={2}>
          <CoreText.DescriptionRegular plain weight={500} numberOfLines={1} lineHeight="compact">
            {title}
          </CoreText.DescriptionRegular>
          {description && description !== title && (
            <CoreText.Caption plain color="text2" numberOfLines={2} lineHeight="compact">
              {description}
            </CoreText.Caption>
          )}
        </CoreView>
        {hasLink && (
          <CoreButton.SecondaryTiny
            text={translate(isInvited ? 'invite-a-friend.contacts.again' : 'invite-a-friend.contacts.invite')}
            aria-label={translate(isInvited ? 'invite-a-friend.contacts.again.name' : 'invite-a-friend.contacts.invite.name', {
              name: title,
            })}
            onPress={() => share({ withContact: contactId })}
          />
        )}
      </CoreRow>
      {!isLast && <HorizontalSeparator marginLeft={52} />}
    </CoreView>
  );
});

function useReferrerUrl(): string | undefined {
  const info = useInviteAFriendInfo();
  return (info.eligible && info.maxBonusAmount && info.referrerUrl) || undefined;
}

function LinkFooter() {
  const translate = useTranslate();
  const link = useReferrerUrl();
  const { shareLink, openDocumentFlyout } = inviteAFriendSlice.actions;
  return (
    <ScrollMask paddingTop={10}>
      <CoreScrollView
        horizontal
        contentContainerStyle={{ gap: 10, paddingHorizontal: PADDING, paddingBottom: 0 }}
        horizontalScrollArrowsProps={{ small: true, gradient: true }}
      >
        {link && (
          <>
            <CoreButton.PrimarySmall
              text={translate('link.share')}
              icon="share-platform-mobile"
              iconSize={24}
              iconColor="brand"
              textColor="brand"
              backgroundColor="highlightBrand"
              onPress={() => dispatch(shareLink({}))}
              testID="share-link"
            />
            <CoreButton.SecondarySmall
              text={translate('link.copy')}
              icon="copy"
              iconSize={16}
              onPress={() => copyToClipboard(link)}
              testID="copy-link"
            />
          </>
        )}
        <CoreButton.SecondarySmall
          text={translate('social.label.faq')}
          icon="help"
          iconSize={24}
          onPress={() => dispatch(openDocumentFlyout({ document: 'faq' }))}
        />
        <CoreButton.SecondarySmall
          text={translate('UIControls.termsAndConditions')}
          icon="doc"
          iconSize={24}
          onPress={() => dispatch(openDocumentFlyout({ document: 'terms' }))}
        />
      </CoreScrollView>
    </ScrollMask>
  );
}
