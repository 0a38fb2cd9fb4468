import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView, type CoreViewProps } from './CoreView';
import { EdgeFade } from './EdgeFade';
import { getFooterBottomOffset } from './getFooterBottomOffset';

export const ScrollMaskDefaultGradientHeight = 24;

/** For what scrolls above the mask: its end can come out from under the fade. */
export const ScrollMaskDefaultScrollContentContainerStyle = { paddingBottom: ScrollMaskDefaultGradientHeight };

type Props = Pick<
  CoreViewProps,
  | 'borderBottomLeftRadius'
  | 'borderBottomRightRadius'
  | 'children'
  | 'needsOffscreenAlphaCompositing'
  | 'onLayout'
  | 'paddingHorizontal'
  | 'paddingTop'
  | 'renderToHardwareTextureAndroid'
> & {
  gradientHeight?: number;
  /** The least, where the container has a safe area to keep clear of. */
  paddingBottom?: number;
  skipSafeAreaHandling?: boolean;
};

/** A footer that the content scrolling above it fades into. */
export function ScrollMask({
  gradientHeight = ScrollMaskDefaultGradientHeight,
  paddingBottom,
  skipSafeAreaHandling,
  children,
  ...props
}: Props) {
  const insets = useContainerSafeAreaInsets();
  return (
    <CoreView
      {...props}
      backgroundColor="mainBackground"
      paddingBottom={skipSafeAreaHandling ? paddingBottom : getFooterBottomOffset(insets, { min: paddingBottom })}
    >
      <EdgeFade color="mainBackground" top={-gradientHeight} left={0} right={0} height={gradientHeight} />
      {children}
    </CoreView>
  );
}
