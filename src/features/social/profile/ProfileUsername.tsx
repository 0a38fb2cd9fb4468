import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ProfileDecoration } from '@/core/schemas/socialProfiles';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { ProfileOpener } from '../ProfileOpener';

type Props = Pick<CoreViewProps, MarginKey> & {
  username: string;
  decorations?: readonly ProfileDecoration[];
  textSize: keyof typeof texts;
  color?: ColorCode;
  onPress?: () => void;
  /** With both of them, a press leads to the profile. */
  profileIdForNavigation?: string;
  profileOpenerLoggingProps?: Record<string, unknown>;
};

const texts = { medium: CoreText.DescriptionRegular, large: CoreText.ContentStrong, heading: CoreText.Heading };
const headingProps = { role: 'heading', adjustsFontSizeToFit: true, minimumFontScale: 0.7 } as const;

/** Who has written something. */
export const ProfileUsername = memo(function ProfileUsername(props: Props) {
  const { username, decorations, textSize, color, onPress, profileIdForNavigation, profileOpenerLoggingProps, ...margins } = props;
  const translate = useTranslate();
  const { brand, text1 } = useColors();
  const Name = texts[textSize];
  const name = (
    <>
      <Name
        plain
        lineHeight="compact"
        numberOfLines={1}
        flexShrink={1}
        color={color ?? (decorations?.includes('highlight') ? brand : text1)}
        {...(textSize === 'heading' && headingProps)}
      >
        {username}
      </Name>
      {decorations?.includes('verified') && (
        <CoreView role="img" aria-label={translate('social.profile.verified')}>
          <Icon name="16-check-circle" size={textSize === 'heading' ? 20 : 16} color="brand" />
        </CoreView>
      )}
    </>
  );
  // A press may also hit the air above it.
  const row = { flexDirection: 'row', alignItems: 'center', gap: 4, paddingTop: 4, marginTop: -4 } as const;
  if (profileIdForNavigation && profileOpenerLoggingProps) {
    // As wide as the name, and no wider than the room for it.
    return (
      <CoreView {...margins} flexDirection="row">
        <ProfileOpener
          {...row}
          flexShrink={1}
          profileIdForNavigation={profileIdForNavigation}
          loggingProps={profileOpenerLoggingProps}
          onPress={onPress}
        >
          {name}
        </ProfileOpener>
      </CoreView>
    );
  }
  return (
    <CoreView {...margins}>
      <CoreView {...row} onPress={onPress}>
        {name}
      </CoreView>
    </CoreView>
  );
});
