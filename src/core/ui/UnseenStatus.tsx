import { Platform } from 'react-native';
import { CoreText, type CoreTextProps } from './CoreText';
import { useChangeAnnouncement } from './useAnnouncement';

const UnseenText = (props: CoreTextProps) =>
  Platform.OS === 'web' && (
    <CoreText.Caption plain position="absolute" width={1} height={1} overflow="hidden" opacity={0} pointerEvents="none" {...props} />
  );

/** Names a page that others know by its place. */
export const UnseenHeading = ({ text }: { text: string }) => (
  <UnseenText role="heading" aria-level={1}>
    {text}
  </UnseenText>
);

/** Tells who hears the page what others see. It stands there before its text: of a live region that comes with it nothing is said. */
export function UnseenStatus({ text }: { text: string }) {
  useChangeAnnouncement(text);
  return <UnseenText role="status">{text}</UnseenText>;
}
