import type { ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView, type CoreViewProps, type FlexKey, type MarginKey } from './CoreView';
import type { Paint } from './palettes';
import { useColors } from './theme';

export const ProgressBarConfigByThickness = {
  thin: { height: 2, borderRadius: 100 },
  thick: { height: 5, borderRadius: 100 },
  chonky: { height: 10, borderRadius: 100 },
  chunky: { height: 40, borderRadius: 10 },
};

type TrackProps = Pick<CoreViewProps, MarginKey | FlexKey | 'width' | 'onLayout' | 'testID' | 'aria-label' | 'aria-valuetext'> & {
  thickness?: keyof typeof ProgressBarConfigByThickness;
  backgroundColor?: Paint;
};

function Track({ thickness = 'thick', backgroundColor, progress, ...props }: TrackProps & { progress: number; children: ReactNode }) {
  const translate = useTranslate();
  return (
    <CoreView
      accessible
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(progress)}
      aria-label={translate('Accessibility.progress')}
      {...props}
      {...ProgressBarConfigByThickness[thickness]}
      backgroundColor={backgroundColor ?? 'altBackground'}
      overflow="hidden"
    />
  );
}

/** `progress` is a percentage. */
export function ProgressBar({ progress, progressColor, ...props }: TrackProps & { progress: number; progressColor?: Paint }) {
  const shown = Math.min(progress, 100);
  return (
    <Track {...props} progress={shown}>
      <CoreView
        {...ProgressBarConfigByThickness[props.thickness ?? 'thick']}
        width={`${shown}%`}
        backgroundColor={progressColor ?? 'brand'}
      />
    </Track>
  );
}

export type ProgressSegment = { progress: number; color?: Paint };

/** Segments one after another, as far as the bar reaches. */
export function StackedProgressBar({ segments, ...props }: TrackProps & { segments: readonly ProgressSegment[] }) {
  const { brand } = useColors();
  const { height, borderRadius } = ProgressBarConfigByThickness[props.thickness ?? 'thick'];
  let total = 0;
  const bars = segments.map(({ progress, color = brand }, index) => {
    const left = total;
    const width = Math.max(0, Math.min(progress, 100 - left));
    total += width;
    const start = index === 0 ? borderRadius : 0;
    const end = index === segments.length - 1 ? borderRadius : 0;
    return (
      <CoreView
        key={index}
        position="absolute"
        left={`${left}%`}
        width={`${width}%`}
        height={height}
        backgroundColor={color}
        borderTopLeftRadius={start}
        borderBottomLeftRadius={start}
        borderTopRightRadius={end}
        borderBottomRightRadius={end}
      />
    );
  });
  return (
    <Track {...props} progress={total}>
      {bars}
    </Track>
  );
}
