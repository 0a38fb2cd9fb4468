/*
 * Draws a bordered tile with a picture, a heading and a description. The tile has no press
 * handler: its arrow button is there for the look and the loading state, and is hidden from
 * touches and screen readers. When disabled, the arrow goes away and a half transparent layer dims
 * the rest.
 */
import type { ReactNode } from 'react';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';

type Props = { heading: string; description: string; disabled?: boolean; loading?: boolean; children: ReactNode };

/** One kind of card on offer, with its picture. What surrounds it takes the press. */
export function NewCardTile({ heading, description, disabled = false, loading, children }: Props) {
  // The dimming layer comes last, so that it is painted over the picture and both texts.
  return (
    <CoreView borderWidth={1} borderColor="stroke" borderRadius={20} padding={20} overflow="hidden">
      <CoreView flexDirection="row" alignItems="flex-start" gap={5}>
        {children}
        {!disabled && (
          <CoreView marginLeft="auto" aria-hidden pointerEvents="none">
            <CoreButton.PrimaryTiny icon="direction-direction-forward-thickness-default" loading={loading} />
          </CoreView>
        )}
      </CoreView>
      <CoreText.Subheading lineHeight="compact" marginTop={15}>
        {heading}
      </CoreText.Subheading>
      <CoreText.DescriptionLight lineHeight="compact" marginTop={5}>
        {description}
      </CoreText.DescriptionLight>
      {disabled && <CoreView style={fillParent} backgroundColor="mainBackground" opacity={0.5} />}
    </CoreView>
  );
}
