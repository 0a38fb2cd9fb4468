import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useIsMounted } from '@/core/util/hooks';
import { navigateToPie } from '@/features/pies/navigateToPie';
import { useDuplicatePie, usePersonalisePie } from '@/features/pies/pieEndpoints';
import { useHasPie } from '@/features/pies/pieStore';
import { useCloseOnceGone } from '@/features/pies/useCloseOnceGone';
import { type UnansweredPie, makePieOnce } from '../makePieOnce';
import type { PieIdentityParams } from '../pieIdentityScreens';
import { ExistingPieIdentityForm } from './ExistingPieIdentityForm';

export function PieDuplicateScreenContent({ pieId, navigation }: ScreenProps<PieIdentityParams>) {
  const translate = useTranslate();
  const isMounted = useIsMounted();
  useCloseOnceGone(useHasPie(pieId), navigation);
  const [isSending, setIsSending] = useState(false);
  // Also one that was left while it was sent: its copy is still to come.
  const isDuplicating = useDuplicatePie.useIsLoading();
  const unanswered = useRef<UnansweredPie>(undefined);
  return (
    <ExistingPieIdentityForm
      pieId={pieId}
      suggestName={(pieName) => translate('social.pie.copy-suggested-name', { pieName })}
      buttonText={translate('UIControls.duplicate')}
      isLoading={isSending || isDuplicating}
      onSubmit={async (identity) => {
        setIsSending(true);
        const newId = await makePieOnce({
          name: identity.name,
          send: () => useDuplicatePie.execute({ path: { pieId }, body: identity }),
          unanswered: unanswered.current,
          setUnanswered: (request) => (unanswered.current = request),
        });
        // It may have been made by an earlier press, with the name of then.
        const named =
          typeof newId === 'number' && unanswered.current && (await usePersonalisePie.execute({ path: { pieId: newId }, body: identity }));
        setIsSending(false);
        if (typeof newId !== 'number') return;
        if (named && !named.ok) return named.error.handle();
        if (!isMounted()) return;
        navigation?.goBack();
        void navigateToPie({ pieId: newId, sourceUI: 'duplicate-pie', shouldSelectInitialTab: true });
      }}
    />
  );
}
