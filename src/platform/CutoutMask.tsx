import ImportedMaskedView from '@react-native-masked-view/masked-view';
import type { ComponentType, ReactElement, ReactNode } from 'react';
import type { ViewProps } from 'react-native';
import Svg, { Path } from 'react-native-svg';

// Its types are older than the present React's.
const MaskedView = ImportedMaskedView as unknown as ComponentType<ViewProps & { maskElement: ReactElement }>;

export type CutoutMaskProps = {
  width: number;
  height: number;
  /** An SVG path: within it the content is gone. */
  shape: string;
  children: ReactNode;
};

/** Shows what lies behind through a hole in its content. */
export const CutoutMask = ({ width, height, shape, children }: CutoutMaskProps) => (
  <MaskedView
    style={{ width, height }}
    maskElement={
      <Svg width={width} height={height}>
        <Path d={`M0 0H${width}V${height}H0Z${shape}`} fillRule="evenodd" fill="black" />
      </Svg>
    }
  >
    {children}
  </MaskedView>
);
