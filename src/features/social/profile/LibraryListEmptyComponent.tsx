import type { ComponentType } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

/** Nobody has shared anything there yet. */
export const LibraryListEmptyComponent = ({ ImageComponent, text }: { ImageComponent: ComponentType; text: string | undefined }) => (
  <CoreAnimations.FadeIn>
    <CoreView alignItems="center" gap={20} paddingTop={40} paddingHorizontal={20}>
      <ImageComponent />
      <CoreText.ContentLight textAlign="center">{text}</CoreText.ContentLight>
    </CoreView>
  </CoreAnimations.FadeIn>
);
