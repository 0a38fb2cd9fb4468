/*
 * Draws a bordered card of fixed size that can be pressed as a whole, with a picture at the top
 * and at most two lines of text at the bottom. The caller brings the picture as a component
 * together with the size to force on it.
 */
import type { ComponentType } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { ImageAssetProps } from '@/core/ui/createImageAssetComponent';
import type { PressAction } from '@/core/ui/pressAction';

/**
 * Spread straight into the card's view, so its keys have to stay valid view props. A caller can
 * read it to reserve the same room.
 */
export const InstrumentExploreFurtherItemDimensions = { width: 150, height: 160 } as const;

type Props = {
  text: string;
  ImageComponent: ComponentType<ImageAssetProps>;
  imageDimensions: { width: number; height: number };
  onPress: PressAction;
  testID?: string;
};

/** Leads to a deeper view of an instrument. */
export function InstrumentExploreFurtherItem({ text, ImageComponent, imageDimensions, onPress, testID }: Props) {
  return (
    <CoreView
      {...InstrumentExploreFurtherItemDimensions}
      justifyContent="space-between"
      alignItems="flex-start"
      paddingTop={20}
      paddingHorizontal={20}
      paddingBottom={15}
      borderWidth={1}
      borderColor="stroke"
      borderRadius={20}
      backgroundColor="mainBackground"
      onPress={onPress}
      testID={testID}
    >
      <ImageComponent forceDimensions={imageDimensions} />
      <CoreText.DescriptionLight lineHeight="compact" numberOfLines={2}>
        {text}
      </CoreText.DescriptionLight>
    </CoreView>
  );
}
