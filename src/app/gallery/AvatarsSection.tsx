import { Avatar, AvatarBorder } from '@/core/ui/Avatar';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { themeImages } from '@/core/ui/images/themeImages';
import { LegacyCurrencyAvatar } from '@/core/ui/legacy/LegacyCurrencyAvatar';
import { ZelvioAvatar } from '@/core/ui/legacy/ZelvioAvatar';

const sizes = [24, 32, 40, 56, 80];
const names = ['RVMR', 'CDNC', 'Ada', 'BRNT', 'X'];

export function AvatarsSection() {
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 20 }}>
      {[false, true].map((round) => (
        <CoreRow key={String(round)} gap={12}>
          {sizes.map((size, index) => (
            <Avatar key={size} size={size} round={round} source="" fallbackString={names[index]} />
          ))}
        </CoreRow>
      ))}
      <CoreRow gap={12}>
        <CurrencyAvatar currencyCode="GBP" size={40} round />
        <CurrencyAvatar currencyCode="EUR" secondaryCurrencyCode="USD" size={56} />
        <LegacyCurrencyAvatar currencyCode="CHF" />
        <ZelvioAvatar size={40} />
        <CoreView>
          <Avatar size={56} round source={themeImages.zelvio_avatar().light} />
          <AvatarBorder size={56} round />
        </CoreView>
      </CoreRow>
    </CoreScrollView>
  );
}
