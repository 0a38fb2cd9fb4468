/*
 * Shows a text on one line, made smaller where it doesn't fit, in a row that copies it on a short
 * or a long press.
 */
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';

/** What the customer carries elsewhere. */
export function HighlightedCopyableText({ text, onCopy }: { text: string; onCopy?: () => void }) {
  const copy = () => {
    copyToClipboard(text);
    // Lets the caller log the copy, for instance. It runs right after the call above, whose result
    // isn't looked at.
    onCopy?.();
  };
  return (
    <CoreRow
      gap={12}
      padding={15}
      paddingHorizontal={20}
      borderRadius={15}
      backgroundColor="highlightBrand"
      onPress={copy}
      onLongPress={copy}
    >
      <CoreText.Heading plain flex={1} lineHeight="compact" color="brand" numberOfLines={1} adjustsFontSizeToFit>
        {text}
      </CoreText.Heading>
      <Icon name="copy" size={24} color="brand" />
    </CoreRow>
  );
}
