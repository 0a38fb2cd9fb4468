import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { Dash } from '@/core/util/symbols';
import { usePieStatus } from '@/features/pies/fetchPies';
import { usePieName } from '@/features/pies/pieStore';

/** Also for a pie that the customer has deleted since, or that hasn't come yet. */
export function useShownPieName(pieId: PieId | undefined): string {
  const t = useTranslate();
  const name = usePieName(pieId);
  const status = usePieStatus(pieId);
  return name ?? (status === 'gone' ? t('cards.round-ups.deleted-pie') : Dash);
}
