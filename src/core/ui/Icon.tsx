import { memo } from 'react';
import Svg, { Path } from 'react-native-svg';
import { z } from 'zod';
import { useTranslate } from '@/core/l10n/useTranslate';
import { lazy } from '@/core/layout/lazy';
import { CoreView, type CoreViewProps } from './CoreView';
import * as firstDrawings from './firstIconDrawings';
import type { ColorName } from './palettes';
import { readColor } from './theme';

/** The service names icons too; one that we don't have draws an empty box. @public */
export const IconNameSchema = z.string();

/** What else it takes is for the box, which is round: with a colour that is a badge, or a button. */
export type IconProps = Omit<CoreViewProps, 'width' | 'height' | 'children'> & {
  name: string;
  size: number;
  /** The side of the box around it; the drawing's own by default. */
  containerSize?: number;
  /** A palette name; a colour value goes into `colorStr`. */
  color?: ColorName;
  colorStr?: string;
};

/** What a screen reader calls a button that shows just this icon. */
export function useIconLabel(name: string | undefined): string | undefined {
  const translate = useTranslate();
  const isChevron = /^direction.*-(up|down)\b/.test(name ?? '');
  return name && translate(`Accessibility.${isChevron ? 'expandOrCollapse' : name.split('-', 1)[0]}`);
}

const PressableBox = ({ name, ...props }: CoreViewProps & { name: string }) => <CoreView aria-label={useIconLabel(name)} {...props} />;

type Drawings = Pick<typeof import('./iconDrawings'), 'iconPaths' | 'icons'>;
let drawings: Drawings = firstDrawings;

/** The form to log in with does with a few; all of them come with the features. */
export function setIconDrawings(all: Drawings): void {
  drawings = all;
}

const hasDrawing = (name: string): boolean => Object.hasOwn(drawings.icons, name);

function Drawing({ name, size, color, colorStr }: Pick<IconProps, 'name' | 'size' | 'color' | 'colorStr'>) {
  const [path, inset = 0, ownColor = 'icon'] = (hasDrawing(name) ? drawings.icons[name] : undefined) ?? [];
  const side = 256 - 2 * inset;
  return (
    path !== undefined && (
      <Svg aria-hidden width={size} height={size} viewBox={`${inset} ${inset} ${side} ${side}`}>
        <Path d={drawings.iconPaths[path]} fill={readColor(color ?? colorStr ?? ownColor)} />
      </Svg>
    )
  );
}

/** For an icon that somebody sees before the features are there. */
const LateDrawing = lazy(async () => {
  setIconDrawings(await import('./iconDrawings'));
  return Drawing;
});

export const Icon = memo(function Icon({ name, size, containerSize = size, color, colorStr, ...props }: IconProps) {
  const Content = drawings === firstDrawings && !hasDrawing(name) ? LateDrawing : Drawing;
  const box = {
    position: 'relative',
    role: props['aria-label'] && !props.onPress ? 'img' : undefined,
    borderRadius: containerSize / 2,
    ...props,
    width: containerSize,
    height: containerSize,
    alignItems: 'center',
    justifyContent: 'center',
    children: <Content {...{ name, size, color, colorStr }} />,
  } as const;
  return props.onPress ? <PressableBox name={name} {...box} /> : <CoreView {...box} />;
});
