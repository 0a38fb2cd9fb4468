import type { ComponentType } from 'react';
import type { ViewStyle } from 'react-native';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreButton, type CoreButtonProps } from '../CoreButton';
import { CoreText, type CoreTextProps } from '../CoreText';

export type PromoSize = 'tiny' | 'small' | 'medium' | 'xl';

export const PromoDefaultText = (props: CoreTextProps) => <CoreText.ContentTitle lineHeight={25} {...props} />;
export const PromoSmallText = (props: CoreTextProps) => <CoreText.ContentTitle lineHeight={20} fontSize={15} {...props} />;
export const PromoLargeText = (props: CoreTextProps) => <CoreText.Subheading weight={500} {...props} />;
export const PromoDefaultDescriptionText = (props: CoreTextProps) => (
  <CoreText.DescriptionLight weight={500} lineHeight="compact" {...props} />
);
export const PromoSmallDescriptionText = (props: CoreTextProps) => <CoreText.FinePrint weight={500} lineHeight="compact" {...props} />;

const SmallButtonText = (props: CoreTextProps) => <CoreText.FinePrint {...props} weight={500} lineHeight={30} />;
export const PromoSmallButton = (props: CoreButtonProps) => (
  <CoreButton.PrimaryTiny height={30} paddingHorizontal={10} TextComponent={SmallButtonText} {...props} />
);

export type PromoSizeConfig = {
  imageSize: number;
  /** "row" has the picture beside the text, "column" above it. */
  flexDirection: 'row' | 'column';
  imagePaddingLeft?: number;
  imagePaddingTop?: number;
  imagePaddingRight?: number;
  imagePaddingBottom?: number;
  TextComponent: ComponentType<CoreTextProps>;
  DescriptionTextComponent: ComponentType<CoreTextProps>;
  ButtonComponent: ComponentType<CoreButtonProps>;
  titleAndButtonFlexDirection: ViewStyle['flexDirection'];
  titleAndButtonAlignItems: ViewStyle['alignItems'];
  textAndButtonPaddingLeft: number;
  textAndButtonPaddingTop: number;
  textAndButtonPaddingRight: number;
  textAndButtonPaddingBottom: number;
  textAlign: 'left' | 'center';
  titleFlexShrink: number;
  spaceBetweenTextAndButton: number;
};

/** The picture leaves the corner free for the cross. */
const beside = {
  flexDirection: 'row',
  imagePaddingTop: 30,
  titleAndButtonFlexDirection: 'column',
  titleAndButtonAlignItems: 'flex-start',
  textAndButtonPaddingRight: 10,
  textAlign: 'left',
  titleFlexShrink: 1,
  ButtonComponent: PromoSmallButton,
} as const;

export const PromoConfigBySize: Record<PromoSize, PromoSizeConfig> = {
  tiny: {
    ...beside,
    imageSize: 50,
    imagePaddingTop: 0,
    imagePaddingRight: 36,
    TextComponent: PromoSmallText,
    DescriptionTextComponent: PromoSmallDescriptionText,
    textAndButtonPaddingLeft: 15,
    textAndButtonPaddingTop: 12,
    textAndButtonPaddingBottom: 12,
    spaceBetweenTextAndButton: 8,
  },
  small: {
    ...beside,
    imageSize: 100,
    TextComponent: PromoSmallText,
    DescriptionTextComponent: PromoSmallDescriptionText,
    textAndButtonPaddingLeft: 15,
    textAndButtonPaddingTop: 15,
    textAndButtonPaddingBottom: 15,
    spaceBetweenTextAndButton: 12,
  },
  medium: {
    ...beside,
    imageSize: 130,
    TextComponent: PromoDefaultText,
    DescriptionTextComponent: PromoDefaultDescriptionText,
    textAndButtonPaddingLeft: 20,
    textAndButtonPaddingTop: 18,
    textAndButtonPaddingBottom: 18,
    spaceBetweenTextAndButton: 18,
  },
  xl: {
    imageSize: 180,
    flexDirection: 'column',
    imagePaddingTop: 20,
    TextComponent: PromoLargeText,
    DescriptionTextComponent: PromoDefaultDescriptionText,
    ButtonComponent: CoreButton.PrimarySmall,
    titleAndButtonFlexDirection: 'column',
    titleAndButtonAlignItems: 'center',
    textAndButtonPaddingLeft: 20,
    textAndButtonPaddingTop: 10,
    textAndButtonPaddingRight: 20,
    textAndButtonPaddingBottom: 20,
    textAlign: 'center',
    titleFlexShrink: 1,
    spaceBetweenTextAndButton: 20,
  },
};

export const HighlightConfigBySize = {
  tiny: { lineHeight: 20, fontSize: 10, paddingTop: 3, paddingBottom: 1, paddingHorizontal: 10 },
  small: { lineHeight: 20, fontSize: 12, paddingTop: 5, paddingBottom: 1, paddingHorizontal: 15 },
  medium: { lineHeight: 20, fontSize: 12, paddingTop: 5, paddingBottom: 1, paddingHorizontal: 15 },
  xl: { lineHeight: 20, fontSize: 15, paddingTop: 10, paddingBottom: 6, paddingHorizontal: 20 },
} satisfies Record<PromoSize, object>;

/** Of a promotion that isn't told its size. */
export function usePromoSize(size: PromoSize | undefined): PromoSize {
  const { width } = useContainerDimensions();
  return size ?? (width <= 360 ? 'small' : 'medium');
}
