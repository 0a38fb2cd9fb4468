import type { ReactNode } from 'react';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { CoreView } from '@/core/ui/CoreView';
import type { Paint } from '@/core/ui/palettes';

/** How much of the ring is open, at the bottom. */
const GAP = 95;
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Without the empty space below its open ends. */
export function getCardLimitsItemAdjustedSegmentHeight({ size = 70 }: { size?: number } = {}): number {
  const [radius, width] = [size / 2, size / 10];
  return radius + radius * Math.cos(toRadians(GAP / 2)) + (width / 2) * (1 + Math.sin(toRadians((GAP - 180) / 2)));
}

type Props = {
  /** In percent. */
  progress: number;
  color: Paint;
  size?: number;
  children?: ReactNode;
};

export function CardLimitsItemProgress({ progress, color, size = 70, children }: Props) {
  return (
    <CoreView height={getCardLimitsItemAdjustedSegmentHeight({ size })}>
      <ProgressRing
        size={size}
        width={size / 10}
        share={progress / 100}
        color={color}
        trackColor="altBackground"
        startAngle={180 + GAP / 2}
        arc={360 - GAP}
      >
        {children}
      </ProgressRing>
    </CoreView>
  );
}
