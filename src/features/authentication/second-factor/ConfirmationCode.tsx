/*
 * Shows a code with one character to a box, and copies the whole of it when the row is pressed,
 * briefly or long.
 */
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/** The code that the customer types on the other device. */
export function ConfirmationCode({ code }: { code: string }) {
  useSecureScreen();
  const copy = () => copyToClipboard(code);
  // The label puts spaces between the characters, so that a screen reader can say them one by one:
  // 4829 becomes "4 8 2 9". The index is the key because a character may occur twice.
  return (
    <CoreView flexDirection="row" justifyContent="space-between" gap={6} aria-label={[...code].join(' ')} onPress={copy} onLongPress={copy}>
      {[...code].map((character, index) => (
        <CoreView
          key={index}
          flex={1}
          maxWidth={50}
          height={50}
          borderRadius={15}
          backgroundColor="highlightBrand"
          alignItems="center"
          justifyContent="center"
        >
          <CoreText.Master plain fontSize={27} weight={500} color="brand" monospacedDigits allowFontScaling={false}>
            {character}
          </CoreText.Master>
        </CoreView>
      ))}
    </CoreView>
  );
}
