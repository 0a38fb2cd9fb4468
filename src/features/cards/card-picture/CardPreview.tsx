/*
 * Builds the picture of a card from layers that all hang on its width: the face at the bottom,
 * then the network logo, the frozen overlay, the texts and chip, and the border on top. Large
 * pictures scale their lengths from a design 350 wide, while small and tiny ones mostly use fixed
 * lengths that stay legible. Colour decides ink, logos and border; status decides whether the
 * frozen look replaces the logo at the top. For screen readers the whole picture is one image with
 * one label.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import {
  CardChipImage,
  CardsFrozenCardBgImage,
  LogoBlackFlatImage,
  LogoBlackImage,
  LogoWhiteFlatImage,
  LogoWhiteImage,
  MastercardLogo2Image,
  MastercardLogoImage,
} from '@/core/ui/images/cardImages';
import { useColors } from '@/core/ui/theme';
import type { CardColor, CardStatus, CardType } from '../cardSchemas';
import { CardFace } from './CardFace';
import { cardColorBackgroundMap, formatLastFourDigits, useCardBorderColor } from './cardLook';

type Size = 'big' | 'medium' | 'small' | 'tiny';

type Props = Pick<CoreViewProps, 'marginLeft' | 'marginBottom'> & {
  width: number;
  size: Size;
  color: CardColor;
  /**
   * Only FROZEN changes the picture. A terminated card looks like an active one, so a caller that
   * wants to tell them apart must do so outside.
   */
  status?: CardStatus;
  type?: CardType;
  lastFour?: string;
  /**
   * The chip's place and size are scaled at every size, unlike the texts of small pictures.
   */
  withChip?: boolean;
  /**
   * Stands at the same left and bottom distance as the last four digits of a large card, so giving
   * both prints one over the other. It is written in white, not in the ink chosen below.
   */
  cardholderName?: string;
};

/** The width that all lengths are given for. */
const DESIGN_WIDTH = 350;
/**
 * Not scaled with the width. The outer view and the border on top must use the same radius, or the
 * border would leave the clipped corners.
 */
const radii: Record<Size, number> = { big: 15, medium: 10, small: 10, tiny: 6 };
/**
 * Tells which ink and which network logo can be seen on the background. A new light colour has to
 * be added here, or it gets white ink.
 */
const isDark = (color: CardColor) => color !== 'WHITE' && color !== 'YELLOW';

/**
 * Colours without an entry fall back to the flat white logo, so a new light colour needs an entry
 * here too.
 */
const logos: Partial<Record<CardColor, typeof LogoBlackImage>> = {
  WHITE: LogoBlackImage,
  BLACK: LogoWhiteImage,
  YELLOW: LogoBlackFlatImage,
};

/** The picture of a card. Nothing in it can be pressed. */
export const CardPreview = memo(function CardPreview(props: Props) {
  const { width, size, color, status, type, lastFour, withChip, cardholderName, marginLeft, marginBottom } = props;
  const t = useTranslate();
  const borderColor = useCardBorderColor(color);
  const { black, white } = useColors();
  const ink = isDark(color) ? white : black;
  const isFrozen = status === 'FROZEN';
  // Splits the layout in two: large pictures place and size things with scale(), the others with
  // fixed numbers, where tiny differs from small in most places and leaves out label and digits.
  const isLarge = size === 'big' || size === 'medium';
  // Turns a length of the design into one of this picture: at a width of 175, scale(50) is 25.
  const scale = (length: number) => (length * width) / DESIGN_WIDTH;
  // 221 to 350 is also the shape of the face's view box, so the face fills the picture without
  // empty strips.
  const height = scale(221);
  const Logo = logos[color] ?? LogoWhiteFlatImage;
  // A physical card, or one without a type, has no label. Labels of more than 16 characters get a
  // smaller font on large pictures.
  const label = type === 'VIRTUAL' ? t('label.virtual') : type === 'SINGLE_USE' ? t('label.single-use') : undefined;
  // The filter drops whatever is missing, so no stray commas are spoken. Without any of the three
  // this is empty, and the trim in the label below removes the space left after the word for a
  // card.
  const spoken = [label, formatLastFourDigits(lastFour, 'short'), isFrozen && t('cards.status.frozen')].filter(Boolean).join(', ');

  return (
    <CoreView
      width={width}
      height={height}
      borderRadius={radii[size]}
      backgroundColor={cardColorBackgroundMap[color]}
      overflow="hidden"
      marginLeft={marginLeft}
      marginBottom={marginBottom}
      role="img"
      aria-label={`${t('cards.card')} ${spoken}`.trim()}
    >
      <CardFace width={width} height={height} color={color} size={size} isFrozen={isFrozen} />
      {!(size === 'tiny' && isFrozen) && <NetworkLogo size={size} color={color} scale={scale} />}
      <CoreAnimations.FadeInOut condition={isFrozen} style={fillParent} pointerEvents="none">
        <CoreView opacity={0.25}>
          <CardsFrozenCardBgImage forceDimensions={{ width, height, resizeMode: 'cover' }} />
        </CoreView>
      </CoreAnimations.FadeInOut>

      <CoreRow
        position="absolute"
        top={isLarge ? scale(20) : size === 'small' ? 5 : 3}
        left={isLarge ? scale(20) : size === 'small' ? 10 : 12.5}
        right={isLarge ? scale(25) : size === 'small' ? 10 : undefined}
        minHeight={isLarge ? scale(50) : size === 'small' ? 20 : 24}
        justifyContent="space-between"
      >
        {isFrozen ? (
          <CoreView opacity={isLarge ? 0.9 : 1}>
            <Icon name="freeze" size={isLarge ? scale(50) : size === 'small' ? 20 : 24} colorStr={ink} />
          </CoreView>
        ) : isLarge ? (
          <CoreView marginLeft={scale(5)} marginTop={-scale(20)}>
            <Logo forceDimensions={{ width: scale(142), height: scale(20) }} />
          </CoreView>
        ) : (
          <CoreView />
        )}
        {label && size !== 'tiny' && (
          <CoreText.Master
            flex={isLarge ? 1 : undefined}
            fontSize={isLarge ? scale(label.length > 16 ? 14 : 17) : 8}
            lineHeight={isLarge ? scale(25) : 10}
            weight={500}
            color={ink}
            textAlign="right"
            textTransform={isLarge ? undefined : 'uppercase'}
            numberOfLines={isLarge ? undefined : 1}
            marginTop={isLarge ? -scale(20) : undefined}
            allowFontScaling={false}
          >
            {label}
          </CoreText.Master>
        )}
      </CoreRow>

      {lastFour && size !== 'tiny' && (
        <CoreView position="absolute" left={isLarge ? scale(25) : 10} bottom={isLarge ? scale(25) : 5}>
          <CoreText.Master
            fontSize={size === 'big' ? scale(17) : 12}
            lineHeight={size === 'big' ? scale(25) : 20}
            weight={isLarge ? 500 : 400}
            color={ink}
            monospacedDigits
            allowFontScaling={false}
            testID={size === 'big' ? 'card-preview-big-last-four' : undefined}
          >
            {formatLastFourDigits(lastFour, isLarge ? 'regular' : 'short')}
          </CoreText.Master>
        </CoreView>
      )}
      {withChip && (
        <CoreView position="absolute" left={scale(38)} top={scale(74)}>
          <CardChipImage forceDimensions={{ width: scale(53), height: scale(38) }} />
        </CoreView>
      )}
      {cardholderName && (
        <CoreView position="absolute" left={scale(25)} right={scale(90)} bottom={scale(25)}>
          <CoreText.Master
            fontSize={scale(17)}
            lineHeight={scale(25)}
            weight={500}
            color="white"
            plain
            numberOfLines={1}
            allowFontScaling={false}
          >
            {cardholderName}
          </CoreText.Master>
        </CoreView>
      )}
      {/* Above all, so that no line of the face cuts it. */}
      <CoreView style={fillParent} borderRadius={radii[size]} borderWidth={1} borderColor={borderColor} pointerEvents="none" />
    </CoreView>
  );
});

/**
 * Sits in the bottom right corner with the same distance to both edges. The caller leaves it out
 * on a tiny frozen card.
 */
function NetworkLogo({ size, color, scale }: { size: Size; color: CardColor; scale: (length: number) => number }) {
  const Logo = isDark(color) ? MastercardLogoImage : MastercardLogo2Image;
  const isLarge = size === 'big' || size === 'medium';
  const offset = isLarge ? scale(25) : size === 'small' ? 10 : 5;
  // The width follows from the height by the logo's shape of 83 to 53: a height of 29 gives a
  // width of about 45.4.
  const height = isLarge ? scale(53) : size === 'small' ? 29 : 16;
  return (
    <CoreView position="absolute" right={offset} bottom={offset}>
      <Logo forceDimensions={{ width: (height * 83) / 53, height }} />
    </CoreView>
  );
}
