import { settings } from '@/core/util/buildSettings';
import { Avatar, type AvatarProps } from './Avatar';

/** A picture's name on the image host, made from any text: "Foo & Bar Ltd." is foo_bar_ltd. */
export const sanitizeImagePath = (text: string): string =>
  text
    .replace(/[^A-Za-z0-9]+/g, ' ')
    .trim()
    .toLowerCase()
    .replace(/\s+/g, '_');

/** The address of a picture on the image host; empty when there is no host. `prefix` is not encoded, and may name a folder. */
export function buildRemoteAvatarUrl(
  path: string,
  { prefix = '', sanitizePath }: { prefix?: string; sanitizePath?: boolean } = {},
): string {
  const name = encodeURIComponent(sanitizePath ? sanitizeImagePath(path) : path);
  return settings.imageHostUrl && `${settings.imageHostUrl}/${prefix}${name}.png`;
}

/** The older naming of the currencies' pictures. */
export const getCurrencyAvatarUrl = ({
  currencyCode,
  secondaryCurrencyCode = '',
  imageSourceType,
}: {
  currencyCode: string;
  secondaryCurrencyCode?: string;
  imageSourceType?: 'round' | 'squared';
}): string => {
  const name = encodeURIComponent(currencyCode + secondaryCurrencyCode);
  return settings.imageHostUrl && `${settings.imageHostUrl}/currency-${name}${imageSourceType === 'squared' ? '-square' : ''}.png`;
};

export type RemoteAvatarProps = Omit<AvatarProps, 'source'> & { imagePath: string; imagePathPrefix?: string; sanitizePath?: boolean };

export function RemoteAvatar({ imagePath, imagePathPrefix, sanitizePath, ...props }: RemoteAvatarProps) {
  return <Avatar {...props} source={buildRemoteAvatarUrl(imagePath, { prefix: imagePathPrefix, sanitizePath })} />;
}
