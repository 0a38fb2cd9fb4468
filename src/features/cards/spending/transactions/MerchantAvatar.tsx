/*
 * Shows a merchant's logo, with the category's picture standing in when there is no logo or when
 * the image falls back.
 */
import { useCallback, useState } from 'react';
import { MerchantCategoryAvatar, getMerchantRadius } from '@/core/ui/components/MerchantCategoryAvatar';
import { CoreImage } from '@/core/ui/CoreImage';
import type { Merchant } from '../../cardSchemas';

/** A merchant's logo, or the picture of what it sells. */
export function MerchantAvatar({
  merchant: { category, logo },
  size = 50,
}: {
  merchant: Pick<Merchant, 'category' | 'logo'>;
  size?: number;
}) {
  // Until the image loads, the border has the colour of the skeleton, so that no outline shows
  // around the placeholder.
  const [isLoaded, setIsLoaded] = useState(false);
  // Memoised because it is used as a component: a new function on each render would make React
  // mount the picture again.
  const Category = useCallback(() => <MerchantCategoryAvatar {...{ category, size }} />, [category, size]);
  if (!logo) return <Category />;
  return (
    <CoreImage
      source={logo.url}
      width={size}
      height={size}
      borderRadius={getMerchantRadius(size)}
      backgroundColor="skeleton"
      borderWidth={1}
      borderColor={isLoaded ? 'stroke' : 'skeleton'}
      Fallback={Category}
      fallbackTimeout={logo.readTimeout}
      onLoad={() => setIsLoaded(true)}
    />
  );
}
