import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useBusy, useIsMounted } from '@/core/util/hooks';
import { navigateToPie } from '@/features/pies/navigateToPie';
import { useDuplicatePie } from '@/features/pies/pieEndpoints';
import { useHasPie } from '@/features/pies/pieStore';
import { useCloseOnceGone } from '@/features/pies/useCloseOnceGone';
import { newPies } from '../new-pie/newPies';
import type { PieIdentityParams } from '../pieIdentityScreens';
import { type Identity, ExistingPieIdentityForm } from './ExistingPieIdentityForm';

export function PieDuplicateScreenContent({ pieId, navigation }: ScreenProps<PieIdentityParams>) {
  const translate = useTranslate();
  const isHere = useIsMounted();
  useCloseOnceGone(useHasPie(pieId), navigation);
  const isUnderWay = newPies.useIsUnderWay();
  const [isSending, submit] = useBusy(async (identity: Identity) => {
    const result = await newPies.attempt({ name: identity.name.trim() }, isHere, ({ send }) =>
      send(() => useDuplicatePie.execute({ path: { pieId }, body: identity })),
    );
    if (!result?.ok) return result?.error.handle();
    navigation?.goBack();
    void navigateToPie({ pieId: result.data.id, sourceUI: 'duplicate-pie', shouldSelectInitialTab: true });
  });
  return (
    <ExistingPieIdentityForm
      pieId={pieId}
      suggestName={(pieName) => translate('social.pie.copy-suggested-name', { pieName })}
      buttonText={translate('UIControls.duplicate')}
      isLoading={isSending || isUnderWay}
      onSubmit={submit}
    />
  );
}
