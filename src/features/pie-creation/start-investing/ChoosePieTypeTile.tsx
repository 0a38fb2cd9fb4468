/*
 * Draws a pressable tile with a title, an optional description, an arrow and a picture that fills
 * the width left to it. The picture's size is worked out from the container and not measured, so
 * it depends on the margins and paddings set here. A second component fills in the description,
 * picture and test id for a pie of one's own.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { HighlightedTileContainer } from '@/core/ui/components/HighlightedTileContainer';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import { Icon } from '@/core/ui/Icon';
import { CustomPieMsImage } from '@/core/ui/images/investingImages';

/**
 * Height of the picture for each unit of its width: 300 wide gives 129 high.
 */
const HEIGHT_BY_WIDTH = 0.43;

/**
 * Only vertical margins can be set from outside, since the picture's width relies on the
 * horizontal ones being 20.
 */
type Props = Pick<CoreViewProps, 'marginTop' | 'marginBottom'> & {
  title?: string;
  description?: string;
  onPress: () => void;
  ImageComponent: ImageAssetComponent;
  buttonTestId: string;
  /**
   * Puts the default-option label on the tile; without it there is no highlight text.
   */
  isDefault?: boolean;
};

/** A way to a pie, with its picture. */
export function ChoosePieTypeTile({ title, description, onPress, ImageComponent, buttonTestId, isDefault, ...margins }: Props) {
  const translate = useTranslate();
  // The 80 is a margin of 20 and a padding of 20 on both sides, so a container of 375 leaves 295.
  // Changing either means changing this too.
  const width = useContainerDimensions().width - 80;
  return (
    <HighlightedTileContainer
      {...margins}
      marginHorizontal={20}
      highlightText={isDefault ? translate('label.default-option') : undefined}
      onPress={onPress}
    >
      <CoreView padding={20} gap={15}>
        <CoreRow gap={15}>
          <CoreView flex={1} gap={5}>
            <CoreText.ContentTitle lineHeight="compact">{title}</CoreText.ContentTitle>
            {description && (
              <CoreText.DescriptionLight color="text2" lineHeight="compact">
                {description}
              </CoreText.DescriptionLight>
            )}
          </CoreView>
          <Icon
            name="direction-direction-forward-thickness-thick"
            size={16}
            color="white"
            containerSize={40}
            backgroundColor="brand"
            testID={buttonTestId}
          />
        </CoreRow>
        <ImageComponent forceDimensions={{ width, height: width * HEIGHT_BY_WIDTH, resizeMode: 'contain' }} />
      </CoreView>
    </HighlightedTileContainer>
  );
}

/** The customer's own choice of instruments. */
export const CreateCustomPieTile = (props: Pick<Props, 'title' | 'onPress' | 'marginTop' | 'marginBottom'>) => (
  <ChoosePieTypeTile
    {...props}
    description={useTranslate()('choose-pie-type.custom.description')}
    ImageComponent={CustomPieMsImage}
    buttonTestId="choose-pie-type-custom"
  />
);
