import { Platform } from 'react-native';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsFocused } from '@/core/layout/screenFocus';
import { StatusNavBar } from '@/core/layout/StatusNavBar';
import { CoreView, fillParent } from '../CoreView';

/** For the header of a screen whose picture lies on the brand's colour. */
export function BrandHeaderBackground({ debugID }: { debugID: string }) {
  const isFocused = useIsFocused();
  const hasSafeArea = useContainerSafeAreaInsets().top > 0;
  return (
    <>
      {hasSafeArea && <StatusNavBar debugID={debugID} isFocused={isFocused} statusBarStyle="light-content" />}
      <CoreView
        {...fillParent}
        backgroundColor="brandBackground"
        // Older phones let what lies beneath shine through for a moment.
        renderToHardwareTextureAndroid={Platform.OS === 'android' && Number(Platform.Version) < 30}
      />
    </>
  );
}
