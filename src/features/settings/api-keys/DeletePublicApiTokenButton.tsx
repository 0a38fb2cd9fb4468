import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useAskFormConfirmation } from '@/core/ui/components/openActionSheet';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton } from '@/core/ui/CoreButton';
import { useDeletePublicApiToken } from '../publicApiEndpoints';
import type { PublicApiTokenDetailsParams } from './publicApiScreens';

export function DeletePublicApiTokenButton({ tokenId: id, tokenName, navigation }: ScreenProps<PublicApiTokenDetailsParams>) {
  const translate = useTranslate();
  const { askForConfirmation, isPendingConfirmation } = useAskFormConfirmation();
  const { execute, isLoading } = useDeletePublicApiToken();
  const remove = async () => {
    const result = await execute({ path: { id } });
    if (!result.ok) return result.error.handle();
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
