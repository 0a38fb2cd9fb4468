import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { translate } from '@/core/l10n/translate';
import { OwnProfileSchema } from '@/core/schemas/socialProfiles';
import { showAlert } from '@/core/ui/components/alerts';

/** How the current customer appears in the community. */
export const useGetOwnSocialProfile = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCurrentSocialProfile',
      method: 'GET',
      path: '/rest/social/v2/profile',
      payload: {},
      response: z.object({ data: OwnProfileSchema }),
    },
  },
});

export const getOwnSocialUsername = (): string | undefined => useGetOwnSocialProfile.getData({})?.data.username;

export const useOwnSocialUsername = (): string | undefined => useGetOwnSocialProfile({}).data?.data.username;

export const showCannotPublishContentAlert = (): void => showAlert(translate('social.error.CannotPublishContent'));
