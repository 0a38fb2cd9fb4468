import { memo } from 'react';
import { AvatarFallback } from '../Avatar';
import { getCurrencyAvatarUrl } from '../RemoteAvatar';
import { LegacyAvatar, type LegacyAvatarProps } from './LegacyAvatar';

type Props = Omit<LegacyAvatarProps, 'source' | 'renderFallback' | 'size' | 'getBorderRadius'> &
  Partial<Pick<LegacyAvatarProps, 'size' | 'getBorderRadius'>> & {
    currencyCode: string;
    secondaryCurrencyCode?: string;
    imageSourceType?: 'round' | 'squared';
  };

export const LegacyCurrencyAvatar = memo(function LegacyCurrencyAvatar({
  currencyCode,
  secondaryCurrencyCode,
  imageSourceType = 'round',
  size = 40,
  getBorderRadius = LegacyAvatar.getSquaredBorderRadius,
  ...props
}: Props) {
  return (
    <LegacyAvatar
      testID={`currency-avatar-${currencyCode}`}
      {...props}
      {...{ size, getBorderRadius }}
      source={getCurrencyAvatarUrl({ currencyCode, secondaryCurrencyCode, imageSourceType })}
      renderFallback={() => <AvatarFallback fallbackString={currencyCode} size={size} />}
    />
  );
});

/** @public */
export const CurrencyIcon = ({ currencyCode, size = 26, getBorderRadius }: Pick<Props, 'currencyCode' | 'size' | 'getBorderRadius'>) => (
  <LegacyCurrencyAvatar {...{ currencyCode, size, getBorderRadius }} />
);
