import { type ReactNode, createContext, useContext } from 'react';
import { CoreView, type CoreViewProps, type MarginKey } from './CoreView';
import type { Paint } from './palettes';
import { useWatchedPlaceholder } from './placeholderWatch';
import { useColors } from './theme';
import { useAnswersPress } from './useAnswersPress';

const SkeletonColorContext = createContext<Paint>('#90aebb');

/** Lets the placeholders inside follow the theme. */
export const SkeletonColorRoot = ({ children }: { children?: ReactNode }) => (
  <SkeletonColorContext.Provider value={useColors().skeleton}>{children}</SkeletonColorContext.Provider>
);

type Margins = Pick<CoreViewProps, MarginKey>;
type BoxProps = Omit<CoreViewProps, 'backgroundColor' | 'onPress'>;
type ShapeProps = Margins & Pick<CoreViewProps, 'width' | 'height' | 'flex' | 'testID'>;

function Part({ testID, borderRadius = 10, ...props }: CoreViewProps) {
  useWatchedPlaceholder();
  useAnswersPress();
  return (
    <CoreView
      {...props}
      borderRadius={borderRadius}
      backgroundColor={useContext(SkeletonColorContext)}
      testID={testID && `${testID}-skeleton-part`}
    />
  );
}

function Container({ color, ...props }: BoxProps & { color?: Paint }) {
  const inherited = useContext(SkeletonColorContext);
  return (
    <SkeletonColorContext.Provider value={color ?? inherited}>
      <CoreView {...props} />
    </SkeletonColorContext.Provider>
  );
}

/** Placeholders in the place and size of what is still loading. */
export const Skeleton = {
  Container,
  Row: (props: BoxProps) => <CoreView alignItems="center" {...props} flexDirection="row" />,
  Col: (props: BoxProps) => <CoreView justifyContent="center" {...props} flexDirection="column" />,
  /** A rounded rectangle. */
  Bone: (props: ShapeProps & Pick<CoreViewProps, 'alignSelf' | 'borderRadius'>) => <Part {...props} />,
  /** A bar with round ends. */
  Wurst: (props: ShapeProps) => <Part {...props} borderRadius={999} />,
  /** A circle, or a square with the given radius. */
  Skull: ({ diameter, borderRadius = diameter / 2, ...margins }: Margins & { diameter: number; borderRadius?: number }) => (
    <Part {...margins} width={diameter} height={diameter} borderRadius={borderRadius} />
  ),
};
