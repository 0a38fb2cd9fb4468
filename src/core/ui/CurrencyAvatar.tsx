import { memo } from 'react';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { getCurrencySymbol } from './inputs/amountSymbols';
import { RemoteAvatar, type RemoteAvatarProps } from './RemoteAvatar';

export type CurrencyAvatarProps = Omit<RemoteAvatarProps, 'imagePath' | 'imagePathPrefix' | 'sanitizePath' | 'fallbackString'> & {
  currencyCode: string;
  /** For a pair. */
  secondaryCurrencyCode?: string;
  squareImage?: boolean;
};

export const CurrencyAvatar = memo(function CurrencyAvatar({
  currencyCode,
  secondaryCurrencyCode,
  squareImage,
  ...props
}: CurrencyAvatarProps) {
  const languageCode = useTranslationLanguageCode();
  const codes = [currencyCode, secondaryCurrencyCode].filter(Boolean);
  return (
    <RemoteAvatar
      testID={`currency-avatar-${currencyCode}`}
      {...props}
      imagePath={[...codes, ...(squareImage ? ['squared'] : [])].join('-')}
      imagePathPrefix="currency-"
      fallbackString={secondaryCurrencyCode ? codes.join('/') : getCurrencySymbol(languageCode, currencyCode).sign}
    />
  );
});
