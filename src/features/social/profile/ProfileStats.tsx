import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';

type Props = {
  stats: PublicProfile['stats'];
  isCompanyAccount?: boolean;
  onFollowersPress?: PressAction;
  marginTop?: number;
};

/** How many read somebody, and how much there is to read. */
export function ProfileStats({ stats, isCompanyAccount, onFollowersPress, marginTop }: Props) {
  const translate = useTranslate();
  const format = useNumberFormatter('compact');
  if (!stats) return null;
  const items = [
    { key: 'followers', value: stats.followers, caption: translate('social.profiles.stats.followers'), onPress: onFollowersPress },
    { key: 'posts', value: stats.posts, caption: translate('social.profiles.stats.posts') },
    ...(isCompanyAccount ? [] : [{ key: 'copiers', value: stats.copiers, caption: translate('social.profiles.stats.copiers') }]),
  ];
  return (
    <CoreView flexDirection="row" marginTop={marginTop} testID="profile-stats">
      {items.map(({ key, value, caption, onPress }) => (
        <CoreView key={key} flex={1} onPress={onPress} hitSlop={8} testID={`profile-stats-${key}`}>
          <CoreRow gap={6}>
            <CoreText.ContentStrong plain monospacedDigits lineHeight="compact">
              {format(value)}
            </CoreText.ContentStrong>
            {onPress && <Icon name="direction-forward" size={12} color="altIcon" />}
          </CoreRow>
          <CoreText.Caption lineHeight="compact" numberOfLines={1}>
            {caption}
          </CoreText.Caption>
        </CoreView>
      ))}
    </CoreView>
  );
}
