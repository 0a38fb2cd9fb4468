import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useLeave } from '@/core/layout/useLeave';
import type { PieIconType } from '@/core/schemas/pies';
import { useOneAtATime, useOnce } from '@/core/util/hooks';
import { navigateToPie } from '@/features/pies/navigateToPie';
import { useDuplicatePie, usePersonalisePie } from '@/features/pies/pieEndpoints';
import { getPie, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import { type UnansweredPie, makePieOnce } from '../makePieOnce';
import type { PieIdentityParams } from '../pieIdentityScreens';
import { PieIdentityForm } from './PieIdentityForm';

export function PieDuplicateScreenContent({ pieId }: ScreenProps<PieIdentityParams>) {
  const translate = useTranslate();
  const leave = useLeave();
  const original = useOnce(getPie(pieId)?.settings);
  const [name, setName] = useState(translate('social.pie.copy-suggested-name', { pieName: original?.name ?? '' }) ?? '');
  const [icon, setIcon] = useState<{ icon?: string; iconType?: PieIconType }>({
    icon: original?.icon ?? undefined,
    iconType: original?.iconType ?? undefined,
  });
  const [isSending, setIsSending] = useState(false);
  const unanswered = useRef<UnansweredPie>(undefined);
  const submit = useOneAtATime(async () => {
    setIsSending(true);
    const newId = await makePieOnce({
      name,
      send: () => useDuplicatePie.execute({ path: { pieId }, body: { name, ...icon } }),
      unanswered: unanswered.current,
      setUnanswered: (request) => (unanswered.current = request),
    });
    // It may have been made by an earlier press, with the name of then.
    const named =
      typeof newId === 'number' &&
      unanswered.current &&
      (await usePersonalisePie.execute({ path: { pieId: newId }, body: { name, ...icon } }));
    setIsSending(false);
    if (typeof newId !== 'number') return;
    if (named && !named.ok) return named.error.handle();
    leave();
    void navigateToPie({ pieId: newId, sourceUI: 'duplicate-pie', shouldSelectInitialTab: true });
  });
  return (
    <PieIdentityForm
      slices={usePieSlicesWithPercentsOnly(pieId)}
      name={name}
      onNameChange={setName}
      {...icon}
      onIconChange={(next) => setIcon({ icon: next, iconType: 'ICON' })}
      button={{ text: translate('UIControls.duplicate'), loading: isSending, onPress: submit }}
    />
  );
}
