import { useRef, useState } from 'react';
import { z } from 'zod';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { dispatch } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import type { OwnProfile } from '@/core/schemas/socialProfiles';
import { Avatar } from '@/core/ui/Avatar';
import { showAlert } from '@/core/ui/components/alerts';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useOneAtATime } from '@/core/util/hooks';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { awaitBriefly } from '@/core/util/time';
import { selectCommunitiesScreen } from '../communities/selectCommunitiesScreen';
import { useGetDefaultCommunities, useGetJoinedAndSuggestedCommunities } from '../communityMemberships';
import { showAuthor } from '../messages/messageCopies';
import {
  SocialOwnProfileAmplitudeLogger,
  useCreateSocialProfile,
  useEditSocialProfile,
  useGetOwnSocialProfile,
  useGetSuggestedSocialAvatar,
} from '../ownSocialProfile';
import { profileSlice } from '../profile/profileSlice';
import { handleSocialProfileAvatarChoice } from './chooseSocialAvatar';
import type { EditProfileParams } from './socialEditProfileScreen';

const DESCRIPTION_LENGTH = 150;
const PICTURE = 100;

/** How the customer appears in the community. A name is chosen once. */
export function EditProfileScreenContent({ isCreatingProfile, sourceUI }: EditProfileParams) {
  const { data, error, isLoading, refresh } = useGetOwnSocialProfile({});
  if (!data) return error ? <Retry onRetry={refresh} isLoading={isLoading} /> : <Loader />;
  return <Form profile={data.data} isCreating={isCreatingProfile && !data.data.username} sourceUI={sourceUI} />;
}

type FormProps = { profile: OwnProfile; isCreating: boolean; sourceUI: string };

function Form({ profile, isCreating: isCreatingNow, sourceUI }: FormProps) {
  const t = useTranslate();
  const navigation = useOptionalScreenProps()?.navigation;
  // It has a name as soon as it is made.
  const [isCreating] = useState(isCreatingNow);
  const [username, setUsername] = useState('');
  const [typed, setTyped] = useState<string>();
  const description = typed ?? profile.description ?? '';
  const [picked, setPicked] = useState<string>();
  const suggested = useGetSuggestedSocialAvatar(isCreating ? {} : null).data;
  const picture = picked ?? (isCreating ? suggested : profile.avatarUrl);
  // Whoever needs a name for a post or a follow goes on with that.
  const forItself = isCreating && sourceUI === 'own-profile-avatar' ? {} : null;
  const memberships = useGetJoinedAndSuggestedCommunities(forItself).data?.data;
  const usual = useGetDefaultCommunities(forItself).data;
  const chooseCommunities = useBoundScreenOpener(selectCommunitiesScreen.open);
  const [rules] = useState(() => ({
    username: z.string().trim().min(1, translate('Error.invalid')),
    description: z.string().max(DESCRIPTION_LENGTH, translate('Error.invalid')),
  }));
  const nameField = useRef<CoreInputHandle>(null);
  const descriptionField = useRef<CoreInputHandle>(null);
  const isValid = rules.description.safeParse(description).success && (!isCreating || rules.username.safeParse(username).success);

  const choosePicture = async () => {
    const choice = await handleSocialProfileAvatarChoice();
    if (!choice.ok) return showAlert(translate('social.profile.picture.failed'));
    if (choice.data?.base64) setPicked(toDataUrl(choice.data.base64));
  };
  const noteSaved = useAskBeforeLosing(() => username !== '' || picked !== undefined || description !== (profile.description ?? ''));
  const [isSaving, setIsSaving] = useState(false);
  const save = useOneAtATime(async () => {
    if (!isValid) {
      nameField.current?.validate({ scrollIntoView: true });
      descriptionField.current?.validate({ scrollIntoView: true });
      return;
    }
    setIsSaving(true);
    const stamp = getSessionStamp();
    const avatar = isCreating ? (picture ?? (await fetchSuggestedAvatar())) : picked;
    if (!isCurrentCustomer(stamp)) return;
    if (isCreating && !avatar) {
      setIsSaving(false);
      return choosePicture();
    }
    // Untouched, it stays as another device may have written it meanwhile.
    const now = isCreating || typed !== undefined ? undefined : await awaitBriefly(fetchOwnProfile());
    const words = (now ? (now.description ?? '') : description).trim();
    if (!isCurrentCustomer(stamp)) return;
    const isSaved = await (isCreating
      ? create({ username: username.trim(), avatar: toBase64(avatar!), description: words || undefined })
      : edit(profile, { avatar: avatar && toBase64(avatar), description: words }));
    setIsSaving(false);
    if (!isSaved) return;
    noteSaved();
    SocialOwnProfileAmplitudeLogger.logEvent(isCreating ? 'own-profile-created' : 'own-profile-edited', { sourceUI });
    const goesOn = usual && memberships?.joined.length === 0 && (await chooseCommunities({ sourceUI }, { behaviour: 'replace-all' })).ok;
    if (!goesOn) navigation?.goBack();
  });
  return (
    <CoreScrollView
      pointerEvents={isSaving ? 'none' : 'auto'}
      contentContainerStyle={{ paddingHorizontal: 20, paddingTop: 10, gap: 20 }}
      bottomActionsProps={{
        primaryButton: {
          text: t(isCreating ? 'social.profile.create' : 'social.label.save'),
          onPress: save,
          loading: isSaving,
          faded: !isValid,
          testID: 'save-profile',
        },
      }}
    >
      <CoreView alignItems="center" gap={15}>
        <Picture uri={picture ?? undefined} onPress={choosePicture} />
        {!isCreating && (
          <CoreView alignItems="center" gap={3}>
            <CoreText.Heading plain lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit>
              {profile.username}
            </CoreText.Heading>
            <CoreText.DescriptionLight color="text2" textAlign="center">
              {t('social.profile.username.fixed')}
            </CoreText.DescriptionLight>
          </CoreView>
        )}
      </CoreView>
      {isCreating && (
        <CoreView gap={5}>
          <CoreInput.Outlined
            ref={nameField}
            label={t('social.profile.username')}
            value={username}
            onChange={setUsername}
            validation={rules.username}
            autoCapitalize="none"
            autoCorrect={false}
            disableAutofill
            testID="profile-username"
          />
          <CoreText.Caption marginHorizontal={15}>{t('social.profile.username.for-good')}</CoreText.Caption>
        </CoreView>
      )}
      <CoreView gap={5}>
        <CoreInput.Outlined
          ref={descriptionField}
          label={t('social.profile.description')}
          value={description}
          onChange={setTyped}
          validation={rules.description}
          multiline
          maxNumberOfLines={6}
          disableAutofill
          testID="profile-description"
        />
        <CoreText.Caption plain monospacedDigits textAlign="right" marginRight={15}>
          {`${description.length} / ${DESCRIPTION_LENGTH}`}
        </CoreText.Caption>
      </CoreView>
      <CoreView flexDirection="row" gap={12}>
        <Icon name="views" size={20} color="icon" />
        <CoreText.DescriptionLight flex={1} lineHeight="compact" color="text2">
          {t('social.profile.who-sees-it')}
        </CoreText.DescriptionLight>
      </CoreView>
    </CoreScrollView>
  );
}

function Picture({ uri, onPress }: { uri: string | undefined; onPress: () => Promise<void> }) {
  const t = useTranslate();
  return (
    <CoreView
      width={PICTURE}
      height={PICTURE}
      onPress={onPress}
      aria-label={t('social.profile.picture.choose')}
      testID="choose-profile-picture"
    >
      {uri ? <Avatar round size={PICTURE} source={{ uri }} /> : <Icon name="user" size={PICTURE} color="icon" />}
      <Icon
        name="edit-size-default"
        size={18}
        color="mainBackground"
        containerSize={36}
        position="absolute"
        right={-4}
        bottom={-4}
        borderWidth={3}
        borderColor="mainBackground"
        backgroundColor="brand"
      />
    </CoreView>
  );
}

const PREFIX = 'data:image/jpeg;base64,';
const toDataUrl = (base64: string): string => (base64.startsWith('data:') ? base64 : PREFIX + base64);
const toBase64 = (url: string): string => url.replace(/^data:[^,]*,/, '');

/** It may still be on its way, or have been lost there. */
async function fetchSuggestedAvatar(): Promise<string | undefined> {
  const result = await useGetSuggestedSocialAvatar.execute({});
  return result.ok ? result.data : undefined;
}

/** What the service has, where no answer told. */
async function fetchOwnProfile(): Promise<OwnProfile | undefined> {
  const result = await useGetOwnSocialProfile.execute({}, { staleAfterMs: 0 });
  return result.ok ? result.data?.data : undefined;
}

async function create(body: { username: string; avatar: string; description?: string }): Promise<boolean> {
  const stamp = getSessionStamp();
  const result = await useCreateSocialProfile.execute({ body });
  if (result.ok) return true;
  // Who has taken the name may be the customer, with an earlier press that got no answer. They may have changed all else since.
  const mayBeMade = isOutcomeUnknown(result.error) || result.error.type === 'UsernameAlreadyTaken';
  const own = mayBeMade && isCurrentCustomer(stamp) ? await fetchOwnProfile() : undefined;
  if (own?.username === body.username) return edit(own, { avatar: body.avatar, description: body.description ?? '' });
  result.error.handle();
  return false;
}

async function edit(before: OwnProfile, body: { avatar?: string; description: string }): Promise<boolean> {
  const stamp = getSessionStamp();
  const result = await useEditSocialProfile.execute({ body });
  let after = result.ok ? result.data.data : undefined;
  if (!result.ok && isOutcomeUnknown(result.error) && isCurrentCustomer(stamp)) {
    const now = await fetchOwnProfile();
    const isSaved = (now?.description ?? '') === body.description && (!body.avatar || now?.avatarUrl !== before.avatarUrl);
    if (isSaved) after = now;
  }
  if (!after) {
    if (!result.ok) result.error.handle();
    return false;
  }
  if (!isCurrentCustomer(stamp)) return true;
  const { id, username, avatarUrl, description } = after;
  // Wherever the customer's own words stand.
  if (username && avatarUrl)
    showAuthor(id, profileSlice.actions.avatarUrlChanged({ username, avatarUrl }), (author) => void (author.avatarUrl = avatarUrl));
  dispatch(profileSlice.actions.descriptionChanged({ id, description }));
  return true;
}
