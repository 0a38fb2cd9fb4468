import type { PayloadInput } from '@/core/api/endpointTypes';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { confirmOwner } from '@/features/authentication/confirmOwner';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import { createIntent } from '@/store/intents/createIntent';
import { useGeneratePublicApiToken, useGetPublicApiTokens } from '../publicApiEndpoints';

type Key = PayloadInput<(typeof useGeneratePublicApiToken)['endpoint']['route']['payload']>['body'];

const newKeys = createIntent({
  name: 'api-key',
  describe: ({ name }: Pick<Key, 'name'>) => translate('public-api.generate-token.what', { name }),
  async findTraces({ name }) {
    const keys = await useGetPublicApiTokens.execute({}, { staleAfterMs: 0 });
    if (!keys.ok) return undefined;
    return (keys.data.tokens ?? []).filter((key) => key.name === name).map((key) => ({ id: key.id, says: 'done', found: key }));
  },
  onDone({ name }, found) {
    if ('permissions' in found) return;
    showAlert({
      title: translate('public-api.generate-token.secret-lost', { name }),
      message: translate('public-api.generate-token.secret-lost.message'),
    });
  },
});

/**
 * Whoever has a key needs no password, so that one is asked for here. One that may spend money is made once. Its secret is shown also to
 * who has left the form since it was sent: it can't be read again.
 */
export async function createApiKey(key: Key, isMounted: () => boolean) {
  if (!(await confirmOwner()) || !isMounted()) return undefined;
  let isMade = false;
  const isHere = () => isMade || isMounted();
  return newKeys.attempt({ name: key.name }, isHere, ({ send }) =>
    withTwoFactorAuthenticationHandling(() =>
      send(async () => {
        const result = await useGeneratePublicApiToken.execute({ body: key });
        isMade = result.ok;
        return result;
      }),
    ),
  );
}
