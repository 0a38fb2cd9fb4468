import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/** The one question of a screen, over its fields. */
export function QuestionTitle({ title, description }: { title: string; description?: string }) {
  return (
    <CoreView paddingTop={14} paddingBottom={20} gap={5}>
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center">
        {title}
      </CoreText.Heading>
      {description ? (
        <CoreText.ContentLight lineHeight="compact" textAlign="center" color="text2">
          {description}
        </CoreText.ContentLight>
      ) : null}
    </CoreView>
  );
}
