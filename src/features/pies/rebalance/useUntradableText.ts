import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { isSliceNotRemovedFromPie } from '../pieFacts';
import { usePieHoldings } from '../pieStore';

/** Why rebalancing won't bring every holding to its target. */
export function useUntradableText(pieId: PieId): string | undefined {
  const translate = useTranslate();
  const instruments = useInstrumentsByTicker();
  const untradable = (usePieHoldings(pieId) ?? []).filter((slice) => slice.issues.length > 0 && isSliceNotRemovedFromPie(slice));
  const names = untradable.map(({ ticker }) => instruments[ticker]?.fullName ?? ticker).join(', ');
  return names && translate('pies.rebalance.untradable', { names });
}
