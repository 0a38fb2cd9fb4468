import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { usePersonalisePie } from '@/features/pies/pieEndpoints';
import { useHasPie } from '@/features/pies/pieStore';
import { useCloseOnceGone } from '@/features/pies/useCloseOnceGone';
import type { PieIdentityParams } from '../pieIdentityScreens';
import { ExistingPieIdentityForm } from './ExistingPieIdentityForm';

export function PiePersonaliseScreenContent({ pieId, navigation }: ScreenProps<PieIdentityParams>) {
  const translate = useTranslate();
  const { execute, isLoading } = usePersonalisePie();
  useCloseOnceGone(useHasPie(pieId), navigation);
  return (
    <ExistingPieIdentityForm
      pieId={pieId}
      buttonText={translate('UIControls.save')}
      isLoading={isLoading}
      onSubmit={async (identity) => {
        const result = await execute({ path: { pieId }, body: identity });
        if (result.ok) navigation?.goBack();
        else result.error.handle();
      }}
    />
  );
}
