/*
 * Draws a picture in a box of fixed size, with a colour beneath it and a fallback for when it
 * fails or is late. `usePictureState` holds the state; the events of `ImageBase` are reported to
 * it, and the state then decides which layers are mounted. The box keeps its width and height in
 * every state, so a change of layers doesn't move what is around it.
 */
import type { ComponentType } from 'react';
import { CoreView, type CoreViewProps, type MarginKey, fillParent } from './CoreView';
import { ImageBase, type ImageBaseProps } from './ImageBase';
import type { Paint } from './palettes';
import { usePictureState } from './usePictureState';

export type CoreImageProps = Pick<ImageBaseProps, 'resizeMode' | 'fadeInDuration' | 'onLoad' | 'onError' | 'testID' | 'aria-label'> &
  Pick<
    CoreViewProps,
    MarginKey | 'alignSelf' | 'backgroundColor' | 'borderColor' | 'borderRadius' | 'borderWidth' | 'flexShrink' | 'style'
  > & {
    /**
     * Without a source no `ImageBase` is mounted, so neither `onLoad` nor `onError` is called.
     */
    source: ImageBaseProps['source'] | undefined;
    width: number;
    height: number;
    /** Under the picture, and seen until it is there. */
    underlayColor?: Paint;
    /** Drawn in the picture's place when it can't be shown. */
    Fallback?: ComponentType;
    /** Milliseconds after which the fallback stands in for a picture that is still on its way. */
    fallbackTimeout?: number;
  };

/**
 * The default for a source given as a string. Any other kind, such as `{ uri: '/assets/logo.svg'
 * }`, gets 0 and appears at once.
 */
const REMOTE_FADE_IN_DURATION = 150;

/**
 * When `loaded`, only the picture is left. When `late`, underlay, picture and fallback are all
 * mounted, so the picture can still come. When `failed`, the picture is taken out, and a later
 * retry mounts a new one. In any other state the underlay and the picture are there.
 */
export function CoreImage({
  source,
  width,
  height,
  resizeMode,
  fadeInDuration = typeof source === 'string' ? REMOTE_FADE_IN_DURATION : 0,
  onLoad,
  onError,
  testID,
  underlayColor,
  Fallback,
  fallbackTimeout,
  alignSelf,
  backgroundColor,
  borderColor,
  borderRadius,
  borderWidth,
  flexShrink,
  margin,
  marginBottom,
  marginHorizontal,
  marginLeft,
  marginRight,
  marginTop,
  marginVertical,
  style,
  'aria-label': label,
}: CoreImageProps) {
  const { state, report } = usePictureState(source, fallbackTimeout);
  return (
    <CoreView
      {...{ alignSelf, backgroundColor, borderColor, borderRadius, borderWidth, flexShrink }}
      {...{ margin, marginBottom, marginHorizontal, marginLeft, marginRight, marginTop, marginVertical }}
      width={width}
      height={height}
      alignItems="center"
      justifyContent="center"
      overflow="hidden"
      style={style}
      testID={testID}
    >
      {underlayColor !== undefined && state !== 'loaded' && <CoreView {...fillParent} backgroundColor={underlayColor} />}
      {source !== undefined && state !== 'failed' && (
        <ImageBase
          {...{ source, width, height, resizeMode, fadeInDuration, 'aria-label': label }}
          onLoad={(event) => {
            // The state is reported before the caller hears of it, so a handler that throws can't
            // keep the underlay or fallback in place.
            report('loaded');
            onLoad?.(event);
          }}
          onError={(event) => {
            report('failed');
            onError?.(event);
          }}
        />
      )}
      {Fallback && (state === 'failed' || state === 'late') && (
        <CoreView {...fillParent} alignItems="center" justifyContent="center">
          <Fallback />
        </CoreView>
      )}
    </CoreView>
  );
}
