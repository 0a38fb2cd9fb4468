import { Image, type ImageErrorEventData, type ImageLoadEventData, type ImageProps } from 'expo-image';
import { useMemo } from 'react';
import { getMotionDuration } from './animations/motion';
import type { PictureSource } from './prefetch';

export type ImageBaseProps = {
  source: PictureSource;
  width: number | '100%';
  height: number | '100%';
  headers?: Record<string, string>;
  noCache?: boolean;
  resizeMode?: 'cover' | 'contain' | 'stretch' | 'center';
  fadeInDuration?: number;
  onLoad?: (event: ImageLoadEventData) => void;
  onError?: (event: ImageErrorEventData) => void;
  testID?: string;
  /** What it shows, where nothing else says so; without it screen readers leave it out. */
  'aria-label'?: string;
};

const CONTENT_FITS = { cover: 'cover', contain: 'contain', stretch: 'fill', center: 'none' } satisfies Record<
  string,
  ImageProps['contentFit']
>;

/** The lowest layer of pictures. What has a web address is kept under it, and not asked for again. */
export function ImageBase({
  source,
  width,
  height,
  headers,
  noCache,
  resizeMode = 'cover',
  fadeInDuration,
  onLoad,
  onError,
  testID,
  'aria-label': label = '',
}: ImageBaseProps) {
  const style = useMemo(() => ({ width, height }), [width, height]);
  const request = useMemo(() => (typeof source === 'string' ? { uri: source, headers } : source), [source, headers]);
  const isRemote = typeof source === 'string' && source.startsWith('http');
  return (
    <Image
      source={request}
      cachePolicy={isRemote ? (noCache ? 'none' : 'memory-disk') : undefined}
      style={style}
      contentFit={CONTENT_FITS[resizeMode]}
      transition={fadeInDuration && getMotionDuration(fadeInDuration)}
      loading="eager"
      accessible={label !== ''}
      accessibilityLabel={label}
      onLoad={onLoad}
      onError={onError}
      testID={testID}
    />
  );
}
