import { z } from 'zod';
import { Amplitude } from '@/core/analytics/amplitude';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { translate } from '@/core/l10n/translate';
import { OwnProfileSchema } from '@/core/schemas/socialProfiles';
import { showAlert } from '@/core/ui/components/alerts';
import { getAccountType, useAccountType } from '@/store/customer/customer';

const path = '/rest/social/v2/profile';
const OwnProfileAnswerSchema = z.object({ data: OwnProfileSchema });

/** How the current customer appears in the community. */
export const useGetOwnSocialProfile = createUseEndpoint({
  endpoint: { route: { name: 'getCurrentSocialProfile', method: 'GET', path, response: OwnProfileAnswerSchema } },
  // Much asks for it without a hook.
  options: { garbageCollectAfterMs: 'never' },
});

const UsernameAlreadyTaken = {
  schema: z.object({ message: z.literal('UsernameAlreadyTaken') }),
  handle: () => showAlert(translate('social.error.UsernameAlreadyTaken')),
};

export const useCreateSocialProfile = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createSocialProfile',
      method: 'POST',
      path: '/rest/social/v3/profiles',
      payload: { body: z.object({ username: z.string(), avatar: z.string(), description: z.string().optional() }) },
      response: OwnProfileAnswerSchema,
      errors: { UsernameAlreadyTaken },
    },
  },
  onDidExecute: (answer) => useGetOwnSocialProfile.setData({}, answer),
});

export const useEditSocialProfile = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'editSocialProfile',
      method: 'PUT',
      path,
      payload: { body: z.object({ avatar: z.string().optional(), description: z.string().optional() }) },
      response: OwnProfileAnswerSchema,
      errors: { UsernameAlreadyTaken },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: ({ data: { avatarUrl, description } }) =>
    void useGetOwnSocialProfile.updateData({}, ({ data }) => {
      if (data.avatarUrl !== avatarUrl) data.avatarUrl = avatarUrl;
      if (data.description !== description) data.description = description;
    }),
});

/** For who has no picture: as an address to show it from. */
export const useGetSuggestedSocialAvatar = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSuggestedSocialAvatar',
      method: 'GET',
      path: '/rest/social/v1/profile/suggested-avatar',
      response: z.string().transform((base64) => `data:image/jpeg;base64,${base64}`),
    },
  },
});

export const getOwnSocialUsername = (): string | undefined => useGetOwnSocialProfile.getData({})?.data.username;

export const useOwnSocialProfileId = (): string | undefined => useGetOwnSocialProfile({}).data?.data.id;

export const useOwnSocialUsername = (): string | undefined => useGetOwnSocialProfile({}).data?.data.username;

export const showCannotPublishContentAlert = (): void => showAlert(translate('social.error.CannotPublishContent'));

type Profile = z.infer<typeof OwnProfileSchema>;

/** The text that says why they may not write. Who isn't known yet may: the service has the last word. */
function findPublishingRefusal(accountType: string | undefined, profile: Profile | undefined) {
  if (accountType !== 'LIVE') return 'social.error.CannotPublishContent';
  if (profile?.canPublishContent !== false) return undefined;
  // They have written before.
  return profile.username ? 'social.error.CannotPublishContentRestricted' : 'social.error.CannotPublishContent';
}

export const usePublishingRefusal = () => findPublishingRefusal(useAccountType(), useGetOwnSocialProfile({}).data?.data);

/** Says why, where the customer may not. */
export function ensureCanPublishContent(): boolean {
  const refusal = findPublishingRefusal(getAccountType(), useGetOwnSocialProfile.getData({})?.data);
  if (refusal) showAlert(translate(refusal));
  return !refusal;
}

export const SocialOwnProfileAmplitudeLogger = Amplitude.createLogger();
