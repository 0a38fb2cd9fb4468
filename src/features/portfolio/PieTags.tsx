import type { ComponentType } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';

export type PieItemTag = { text: string; Icon: ComponentType };

/** What there is to say of a pie: only the icons have colour. */
export const PieTags = ({ tags }: { tags: readonly PieItemTag[] }) =>
  tags.length > 0 && (
    <CoreView flexDirection="row" flexWrap="wrap" gap={6} marginTop={8}>
      {tags.map(({ text, Icon }) => (
        <PieTag key={text} text={text} Icon={Icon} />
      ))}
    </CoreView>
  );

const PieTag = ({ text, Icon }: { text: string; Icon: ComponentType }) => (
  <CoreRow gap={4} minHeight={26} paddingHorizontal={10} borderRadius={13} backgroundColor="altBackground">
    <Icon />
    <CoreText.Caption plain lineHeight="compact">
      {text}
    </CoreText.Caption>
  </CoreRow>
);
