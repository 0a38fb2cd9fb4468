import { useTranslate } from '@/core/l10n/useTranslate';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { useColors } from '@/core/ui/theme';
import { cfdPortfolioMarginHealthFlyout } from '@/features/portfolio/cfdFlyouts';
import { getCfdPortfolioMarginColor, useCfdMarginHealth } from './useCfdMarginHealth';

type Props = { sourceUI: string };

function useLabel(leadsTo?: number | null) {
  const { formattedLevel, description } = useCfdMarginHealth(leadsTo);
  const label = useTranslate()(leadsTo === undefined ? 'label.margin-health' : 'label.margin-health-after-order');
  return `${label}: ${formattedLevel ? `${formattedLevel}, ${description}` : '–'}`;
}

/** How safe the account's positions are, or will be after an order (`leadsTo`), as a ring. Opens its explanation. */
function Circle({ size, sourceUI, leadsTo }: Props & { size: number; leadsTo?: number | null }) {
  const { level = 0, formattedLevel, color } = useCfdMarginHealth(leadsTo);
  return (
    <CoreView onPress={cfdPortfolioMarginHealthFlyout.useOpen(() => ({ sourceUI }))} aria-label={useLabel(leadsTo)}>
      <ProgressRing size={size} width={4} share={level / 100} color={color}>
        <CoreText.TinyCaption monospacedDigits maxFontSizeMultiplier={1} lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit>
          {formattedLevel ?? '–'}
        </CoreText.TinyCaption>
      </ProgressRing>
    </CoreView>
  );
}

type BarProps = Pick<CoreViewProps, MarginKey | 'width'> & { title?: string };

/** Its words never change place, however full it is. */
export function CfdMarginHealthBar({ title, ...props }: BarProps) {
  const { level = 0, formattedLevel, description } = useCfdMarginHealth();
  const colors = useColors();
  const height = useHeightWithText(30, 16);
  const translate = useTranslate();
  return (
    <CoreRow
      {...props}
      height={height}
      borderRadius={height / 2}
      backgroundColor="skeleton"
      overflow="hidden"
      justifyContent="space-between"
      paddingHorizontal={14}
      gap={10}
    >
      <CoreView
        position="absolute"
        left={0}
        top={0}
        bottom={0}
        width={`${Math.min(100, Math.max(0, level))}%`}
        backgroundColor={getCfdPortfolioMarginColor(level, {
          sufficient: colors.positive,
          marginCall: colors.warning,
          closePositions: colors.negative,
        })}
        opacity={0.22}
      />
      <CoreText.Caption weight={500} color="text1" lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit flexShrink={1}>
        {title ?? translate('label.margin-health')}
      </CoreText.Caption>
      <CoreText.Caption weight={500} color="text1" lineHeight="compact" numberOfLines={1} flexShrink={0} monospacedDigits>
        {formattedLevel ? `${description} · ${formattedLevel}` : '–'}
      </CoreText.Caption>
    </CoreRow>
  );
}

const Bar = ({ sourceUI, ...props }: Props & BarProps) => (
  <CoreView {...props} onPress={cfdPortfolioMarginHealthFlyout.useOpen(() => ({ sourceUI }))} aria-label={useLabel()}>
    <CfdMarginHealthBar width="100%" />
  </CoreView>
);

export const CfdMarginHealth = { Circle, Bar };
