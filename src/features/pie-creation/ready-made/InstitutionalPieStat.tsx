import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { Skeleton } from '@/core/ui/Skeleton';

type Props = { descriptionLocalizationKey: string; value?: string; isLoading: boolean; onPress: PressAction };

/** One figure, which explains itself when it is pressed. */
export function InstitutionalPieStat({ descriptionLocalizationKey, value, isLoading, onPress }: Props) {
  const translate = useTranslate();
  if (value === undefined) return isLoading ? <Skeleton.Bone width={90} height={15} /> : null;
  return (
    <CoreRow gap={6} hitSlop={12} onPress={onPress}>
      <CoreText.Caption color="text2" lineHeight="compact">
        {translate(descriptionLocalizationKey)?.toUpperCase()}
      </CoreText.Caption>
      <CoreText.CaptionStrong color="text1" lineHeight="compact" monospacedDigits>
        {value}
      </CoreText.CaptionStrong>
      <Icon name="info-small" size={16} color="altIcon" />
    </CoreRow>
  );
}
