import { Platform } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsFocused } from '@/core/layout/screenFocus';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { StatusNavBar } from '@/core/layout/StatusNavBar';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';

export const InterestOnCashHeaderTitle = () => (
  <ScreenHeaderDefaultTitleText textAlign="center" color={useColors().white}>
    {useTranslate()('label.interest-on-cash')}
  </ScreenHeaderDefaultTitleText>
);

export function InterestOnCashHeaderBackground() {
  const { brandBackground } = useColors();
  const isFocused = useIsFocused();
  const hasSafeArea = useContainerSafeAreaInsets().top > 0;
  return (
    <>
      {hasSafeArea && <StatusNavBar debugID="interest-on-cash-new-screen" isFocused={isFocused} statusBarStyle="light-content" />}
      <CoreView
        {...fillParent}
        backgroundColor={brandBackground}
        // Older phones let what lies beneath shine through for a moment.
        renderToHardwareTextureAndroid={Platform.OS === 'android' && Number(Platform.Version) < 30}
      />
    </>
  );
}
