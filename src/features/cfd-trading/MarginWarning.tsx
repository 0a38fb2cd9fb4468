import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { useColors } from '@/core/ui/theme';
import { CfdMarginLevels } from './useCfdMarginHealth';

type Props = {
  /** That the order leads to, in percent. */
  level: number | undefined;
  marginTop?: number;
};

/** The order can be had, and not kept, or not for long. */
export function MarginWarning({ level, marginTop }: Props) {
  const translate = useTranslate();
  const { negative, warning } = useColors();
  if (!level || level >= CfdMarginLevels.marginCall) return null;
  const [key, color] =
    level < CfdMarginLevels.closePositions ? (['closes-at-once', negative] as const) : (['closes-soon', warning] as const);
  return (
    <CoreText.FinePrint textAlign="center" color={color} lineHeight="compact" marginTop={marginTop} aria-live="polite" testID={key}>
      {translate(`cfd-trade.${key}`)}
    </CoreText.FinePrint>
  );
}
