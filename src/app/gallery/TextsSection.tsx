/*
 * Draws one sample line in each text style found on CoreText, so a style added there shows up
 * unprompted.
 */
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';

export function TextsSection() {
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20 }}>
      {Object.entries(CoreText).map(([name, Text]) => (
        <Text key={name} monospacedDigits>
          {name} £12,345.67 +3.1 %
        </Text>
      ))}
    </CoreScrollView>
  );
}
