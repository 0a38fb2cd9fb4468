import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useDebouncedLoader, useOnce } from '@/core/util/hooks';
import { CoreAnimations } from '../CoreAnimations';
import { LegacyLoader, type LegacyLoaderProps } from './LegacyLoader';

/** Waits a moment, so that a very short load doesn't flicker. */
function DelayedLoader({ isDelayed, ...props }: LegacyLoaderProps & { isDelayed: boolean }) {
  const isLong = useDebouncedLoader(true);
  return isLong || !isDelayed ? <LegacyLoader {...props} /> : null;
}

type Props = Pick<LegacyLoaderProps, 'size' | 'color'> & {
  isLoading: boolean;
  /** Shows the loader at once when it loads from the start. */
  ignoreDelayIfLoadingOnMount?: boolean;
  fadeOutDuration?: number;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** The children are mounted only once they have loaded. */
export function LoaderOrChildren({
  isLoading,
  size,
  color,
  ignoreDelayIfLoadingOnMount = false,
  fadeOutDuration,
  containerStyle,
  children,
}: Props) {
  const wasLoadingOnMount = useOnce(isLoading);
  return (
    <CoreAnimations.FadeInOut
      condition={!isLoading}
      fadeInDuration={fadeOutDuration}
      FalseComponent={DelayedLoader}
      f_isDelayed={!(ignoreDelayIfLoadingOnMount && wasLoadingOnMount)}
      f_size={size}
      f_color={color}
      style={containerStyle}
    >
      {!isLoading && children}
    </CoreAnimations.FadeInOut>
  );
}
