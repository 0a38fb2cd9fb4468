import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { useColors } from '@/core/ui/theme';
import { useAnnouncement } from '@/core/ui/useAnnouncement';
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
  const isShown = !!level && level < CfdMarginLevels.marginCall;
  const [key, color] =
    isShown && level < CfdMarginLevels.closePositions ? (['closes-at-once', negative] as const) : (['closes-soon', warning] as const);
  const text = translate(`cfd-trade.${key}`);
  useAnnouncement(isShown ? text : undefined);
  if (!isShown) return null;
  return (
    <CoreText.FinePrint textAlign="center" color={color} lineHeight="compact" marginTop={marginTop} role="alert" testID={key}>
      {text}
    </CoreText.FinePrint>
  );
}
