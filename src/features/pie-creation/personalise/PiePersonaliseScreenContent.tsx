import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useLeave } from '@/core/layout/useLeave';
import type { PieIconType } from '@/core/schemas/pies';
import { useOneAtATime, useOnce } from '@/core/util/hooks';
import { usePersonalisePie } from '@/features/pies/pieEndpoints';
import { getPie, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import type { PieIdentityParams } from '../pieIdentityScreens';
import { PieIdentityForm } from './PieIdentityForm';

export function PiePersonaliseScreenContent({ pieId }: ScreenProps<PieIdentityParams>) {
  const translate = useTranslate();
  const leave = useLeave();
  const before = useOnce(getPie(pieId)?.settings);
  const [name, setName] = useState(before?.name ?? '');
  const [icon, setIcon] = useState<{ icon?: string; iconType?: PieIconType }>({
    icon: before?.icon ?? undefined,
    iconType: before?.iconType ?? undefined,
  });
  const { execute, isLoading } = usePersonalisePie();
  const save = useOneAtATime(async () => {
    const result = await execute({ path: { pieId }, body: { name, ...icon } });
    if (result.ok) leave();
    else result.error.handle();
  });
  return (
    <PieIdentityForm
      slices={usePieSlicesWithPercentsOnly(pieId)}
      name={name}
      onNameChange={setName}
      {...icon}
      onIconChange={(next) => setIcon({ icon: next, iconType: 'ICON' })}
      button={{ text: translate('UIControls.save'), loading: isLoading, onPress: save }}
    />
  );
}
