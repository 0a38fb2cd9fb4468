import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useColors } from '@/core/ui/theme';
import { Dash } from '@/core/util/symbols';
import { useCfdMarginIndicator } from '@/store/account/cash';

export type CfdMarginState = 'sufficient' | 'marginCall' | 'closePositions';

/** From this level on, in percent, the customer is asked for more money, or positions begin to be closed. */
export const CfdMarginLevels = { marginCall: 50, closePositions: 25 };

/** Without a level there is nothing at risk. */
export function getCfdPortfolioMarginColor<Color>(level: number | null | undefined, palette: Record<CfdMarginState, Color>): Color {
  if (level == null || level >= CfdMarginLevels.marginCall) return palette.sufficient;
  return level >= CfdMarginLevels.closePositions ? palette.marginCall : palette.closePositions;
}

const states: Record<CfdMarginState, CfdMarginState> = {
  sufficient: 'sufficient',
  marginCall: 'marginCall',
  closePositions: 'closePositions',
};

/** How safely the account carries its positions: the one answer for home, portfolio and ticket. `leadsTo`: what an order makes of it, null while unknown. */
export function useCfdMarginHealth(leadsTo?: number | null) {
  const translate = useTranslate();
  const { positive, warning, negative } = useColors();
  const format = usePercentFormatter('integer');
  const now = useCfdMarginIndicator();
  const level = leadsTo === undefined ? now : (leadsTo ?? undefined);
  const state = getCfdPortfolioMarginColor(level, states);
  return {
    /** In percent. */
    level,
    formattedLevel: level === undefined ? undefined : format(level / 100),
    state,
    /** The word that stands beside the colour. */
    description: level === undefined ? Dash : translate(`margin-health.${state}`),
    color: getCfdPortfolioMarginColor(level, { sufficient: positive, marginCall: warning, closePositions: negative }),
  };
}
