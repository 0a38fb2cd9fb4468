import { Platform } from 'react-native';
import { CoreText } from './CoreText';
import { useChangeAnnouncement } from './useAnnouncement';

/** Tells who hears the page what others see. It stands there before its text: of a live region that comes with it nothing is said. */
export function UnseenStatus({ text }: { text: string }) {
  useChangeAnnouncement(text);
  return (
    Platform.OS === 'web' && (
      <CoreText.Caption plain role="status" position="absolute" width={1} height={1} overflow="hidden" opacity={0} pointerEvents="none">
        {text}
      </CoreText.Caption>
    )
  );
}
