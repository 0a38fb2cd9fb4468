import { memo } from 'react';
import type { CoreViewProps } from './CoreView';
import { CoreView } from './CoreView';
import type { ColorName } from './palettes';

export type IconProps = Pick<
  CoreViewProps,
  'marginTop' | 'marginRight' | 'marginBottom' | 'marginLeft' | 'marginHorizontal' | 'marginVertical' | 'style' | 'onPress' | 'testID'
> & {
  name: string;
  size: number;
  /** The side of the box around it; the drawing's own by default. */
  containerSize?: number;
  /** A palette name; a colour value goes into `colorStr`. */
  color?: ColorName;
  colorStr?: string;
};

export const Icon = memo(function Icon({
  name: _name,
  size,
  containerSize = size,
  color: _color,
  colorStr: _colorStr,
  ...props
}: IconProps) {
  return <CoreView {...props} width={containerSize} height={containerSize} alignItems="center" justifyContent="center" />;
});
