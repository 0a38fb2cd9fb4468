import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useAskFormConfirmation } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton } from '@/core/ui/CoreButton';
import { useDeletePublicApiToken, useGetPublicApiTokens } from '../publicApiEndpoints';
import type { PublicApiTokenDetailsParams } from './publicApiScreens';

export function DeletePublicApiTokenButton({ tokenId: id, tokenName, navigation }: ScreenProps<PublicApiTokenDetailsParams>) {
  const translate = useTranslate();
  const { askForConfirmation, isPendingConfirmation } = useAskFormConfirmation();
  const { execute, isLoading } = useDeletePublicApiToken();
  const remove = async () => {
    const result = await execute({ path: { id } });
    if (!result.ok) {
      // It may be gone already: by this try, or from another device.
      const mayBeGone = isOutcomeUnknown(result.error) || result.error.statusCode === 404;
      const now = mayBeGone && (await useGetPublicApiTokens.execute({}, { staleAfterMs: 0 }));
      if (!now || !now.ok || now.data?.tokens?.some((token) => token.id === id)) return result.error.handle();
    }
    showToast(translate('public-api.deleted', { name: tokenName }));
    navigation?.goBack();
  };
  return (
    <CoreButton.Icon
      icon="delete-trash"
      iconSize={24}
      aria-label={translate('public-api.delete')}
      loading={isLoading}
      disabled={isPendingConfirmation}
      onPress={() =>
        askForConfirmation({
          title: translate('public-api.delete.title', { name: tokenName }),
          message: translate('public-api.delete.message'),
          confirmButtonText: translate('UIControls.delete'),
          onConfirm: remove,
        })
      }
      testID="delete-key"
    />
  );
}
