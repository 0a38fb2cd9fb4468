/*
 * Shows and announces why a code was refused. When nothing is refused, the line is empty and the
 * announcement gets undefined.
 */
import { CoreText } from '@/core/ui/CoreText';
import { useAnnouncement } from '@/core/ui/useAnnouncement';

/** Its line is kept free, so that nothing moves. */
export function RefusedCodeText({ isRefused, children }: { isRefused: boolean; children: string }) {
  useAnnouncement(isRefused ? children : undefined);
  return (
    <CoreText.DescriptionRegular lineHeight="compact" textAlign="center" color="negative" minHeight={20} marginTop={12} role="alert">
      {isRefused ? children : ''}
    </CoreText.DescriptionRegular>
  );
}
