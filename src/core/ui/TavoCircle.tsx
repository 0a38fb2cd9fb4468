/*
 * Draws a view as wide as it is high, rounded by half its size, in a theme colour looked up by
 * name.
 */
import { CoreView, type CoreViewProps } from './CoreView';
import type { ColorName } from './palettes';
import { useColors } from './theme';

/**
 * Unless filled, the border is a fifth of the size: 20 gives a ring 4 thick around a hole of 12.
 */
type Props = Pick<CoreViewProps, 'style' | 'testID'> & { size: number; color: ColorName; filled?: boolean };

/** A dot, or a ring. */
export function TavoCircle({ size, color: colorName, filled, ...props }: Props) {
  const color = useColors()[colorName];
  return (
    <CoreView
      {...props}
      width={size}
      height={size}
      borderRadius={size / 2}
      overflow="hidden"
      {...(filled ? { backgroundColor: color } : { borderWidth: size / 5, borderColor: color })}
    />
  );
}
