import type { ReactNode } from 'react';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';

type Props = Pick<CoreViewProps, 'onPress' | 'testID' | 'marginTop' | 'marginBottom' | 'marginHorizontal' | 'marginVertical'> & {
  /** On a band above the content; without it the tile has a plain frame. */
  highlightText?: string;
  children?: ReactNode;
};

export function HighlightedTileContainer({ highlightText, children, ...props }: Props) {
  return (
    // One layer, which a press dims as a whole.
    <CoreView
      {...props}
      borderRadius={20}
      overflow="hidden"
      forcePressOpacity
      needsOffscreenAlphaCompositing
      renderToHardwareTextureAndroid
    >
      <CoreView backgroundColor={highlightText ? 'brand' : 'mainBackground'}>
        {highlightText ? (
          <CoreText.Master
            fontSize={15}
            lineHeight={20}
            weight={500}
            textAlign="center"
            color="mainBackground"
            marginHorizontal={20}
            marginTop={10}
            marginBottom={8}
          >
            {highlightText}
          </CoreText.Master>
        ) : null}
        <CoreView borderRadius={20} overflow="hidden" borderWidth={highlightText ? 2 : 1} borderColor={highlightText ? 'brand' : 'stroke'}>
          <CoreView backgroundColor="mainBackground">{children}</CoreView>
        </CoreView>
      </CoreView>
    </CoreView>
  );
}
