import { EdgeFade, type EdgeFadeProps } from '../EdgeFade';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';

type Props = Omit<EdgeFadeProps, 'color' | 'towards' | 'startLocation'> & {
  color: ColorName;
  direction: NonNullable<EdgeFadeProps['towards']>;
  startLocation: number;
};

export function GradientFade({ color, direction, position = 'relative', pointerEvents = 'auto', ...props }: Props) {
  return <EdgeFade {...props} {...{ position, pointerEvents }} color={useColors()[color]} towards={direction} />;
}
