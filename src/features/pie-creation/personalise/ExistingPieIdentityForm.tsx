import { useState } from 'react';
import type { PieIconType, PieId } from '@/core/schemas/pies';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { useBusy, useOnce } from '@/core/util/hooks';
import { getHasPie, getPie, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
import { PieIdentityForm } from './PieIdentityForm';

export type Identity = { name: string; icon?: string; iconType?: PieIconType };
type Props = {
  pieId: PieId;
  suggestName?: (name: string) => string | undefined;
  buttonText: string | undefined;
  isLoading: boolean;
  onSubmit: (identity: Identity) => Promise<void>;
};

/** Begins with the name and icon that the pie has. */
export function ExistingPieIdentityForm({ pieId, suggestName = (name) => name, buttonText, isLoading, onSubmit }: Props) {
  const { name = '', icon, iconType } = useOnce(getPie(pieId)?.settings) ?? {};
  const [identity, setIdentity] = useState<Identity>(() => ({
    name: suggestName(name) ?? '',
    icon: icon ?? undefined,
    iconType: iconType ?? undefined,
  }));
  const atFirst = useOnce(identity);
  const [isSubmitting, submit] = useBusy(() => onSubmit(identity));
  useAskBeforeLosing(() => !isSubmitting && JSON.stringify(identity) !== JSON.stringify(atFirst) && getHasPie(pieId));
  return (
    <PieIdentityForm
      slices={usePieSlicesWithPercentsOnly(pieId)}
      {...identity}
      onNameChange={(next) => setIdentity((before) => ({ ...before, name: next }))}
      onIconChange={(next) => setIdentity((before) => ({ ...before, icon: next, iconType: next && 'ICON' }))}
      isIconSaved={!!icon}
      button={{ text: buttonText, loading: isLoading, onPress: submit }}
    />
  );
}
