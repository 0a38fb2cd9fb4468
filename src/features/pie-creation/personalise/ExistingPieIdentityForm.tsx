import { useState } from 'react';
import type { PieIconType, PieId } from '@/core/schemas/pies';
import { useAskBeforeLosing } from '@/core/ui/components/useAskBeforeLosing';
import { useBusy } from '@/core/util/hooks';
import { getHasPie, usePie, usePieSlicesWithPercentsOnly } from '@/features/pies/pieStore';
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
  const { name = '', icon, iconType } = usePie(pieId)?.settings ?? {};
  // What the customer leaves alone follows the pie: another device may change it meanwhile.
  const [changes, setChanges] = useState<Partial<Identity>>({});
  const present: Identity = { name: suggestName(name) ?? '', icon: icon ?? undefined, iconType: iconType ?? undefined };
  const identity = { ...present, ...changes };
  const [isSubmitting, submit] = useBusy(() => onSubmit(identity));
  useAskBeforeLosing(() => !isSubmitting && JSON.stringify(identity) !== JSON.stringify(present) && getHasPie(pieId));
  return (
    <PieIdentityForm
      slices={usePieSlicesWithPercentsOnly(pieId)}
      {...identity}
      onNameChange={(next) => setChanges((before) => ({ ...before, name: next }))}
      onIconChange={(next) => setChanges((before) => ({ ...before, icon: next, iconType: next ? 'ICON' : undefined }))}
      isIconSaved={!!icon}
      button={{ text: buttonText, loading: isLoading, onPress: submit }}
    />
  );
}
