import { useId, useState } from 'react';
import Svg, { Defs, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import type { ImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import type { PressAction } from '@/core/ui/pressAction';
import { useColors, useThemeName } from '@/core/ui/theme';

const IMAGE_SLOT_WIDTH = 130;
const MIN_HEIGHT = 105;
const BORDER_RADIUS = 20;

type Props = {
  title: string;
  description: string;
  ImageComponent: ImageAssetComponent;
  /** The picture's share of the banner's width. */
  imageToContainerWidthRatio?: number;
  /** Expected, before it is known. */
  initialWidth?: number;
  onPress?: PressAction;
  /** Without it the banner can't be sent away. */
  onDismiss?: () => void;
  testID?: string;
};

export function Banner({
  title,
  description,
  ImageComponent,
  imageToContainerWidthRatio = 0.35,
  initialWidth = 0,
  onPress,
  onDismiss,
  testID,
}: Props) {
  const isLight = useThemeName() === 'light';
  const [size, setSize] = useState({ width: initialWidth, height: MIN_HEIGHT });
  const scale = size.width ? Math.min(1, (size.width * imageToContainerWidthRatio) / IMAGE_SLOT_WIDTH) : 1;
  const slotWidth = IMAGE_SLOT_WIDTH * scale;
  const image = { width: ImageComponent.asset.width * scale, height: ImageComponent.asset.height * scale };
  return (
    <CoreView flexGrow={1}>
      <CoreView
        flexGrow={1}
        minHeight={MIN_HEIGHT}
        paddingLeft={20}
        justifyContent="center"
        borderRadius={BORDER_RADIUS}
        borderWidth={1}
        borderColor={isLight ? 'white' : 'shadowSubstituteStroke'}
        backgroundColor="#00111D"
        overflow="hidden"
        onPress={onPress}
        onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
        testID={testID}
      >
        <BannerRadialGradient {...size} />
        <CoreView position="absolute" right={(slotWidth - image.width) / 2}>
          <ImageComponent forceDimensions={image} />
        </CoreView>
        <CoreView gap={2} paddingVertical={12} paddingRight={slotWidth + 10}>
          <CoreText.ContentTitle color="white" lineHeight="compact" numberOfLines={2}>
            {title}
          </CoreText.ContentTitle>
          <CoreText.DescriptionRegular color="white" lineHeight="compact" numberOfLines={2} opacity={0.9}>
            {description}
          </CoreText.DescriptionRegular>
        </CoreView>
      </CoreView>
      {onDismiss && <BannerDismissButton onPress={onDismiss} />}
    </CoreView>
  );
}

function BannerDismissButton({ onPress }: { onPress: () => void }) {
  const { white } = useColors();
  const translate = useTranslate();
  return (
    <CoreView
      position="absolute"
      top={16}
      right={16}
      width={30}
      height={30}
      alignItems="center"
      justifyContent="center"
      onPress={onPress}
      aria-label={translate('Accessibility.close')}
      testID="banner-dismiss-button"
    >
      <CoreView {...fillParent} borderRadius={15} backgroundColor="black" opacity={0.3} />
      <Svg aria-hidden width={12} height={12} viewBox="0 0 12 12">
        <Path d="M1 1L11 11M11 1L1 11" stroke={white} strokeWidth={1.8} strokeLinecap="round" />
      </Svg>
    </CoreView>
  );
}

function BannerRadialGradient({ width, height }: { width: number; height: number }) {
  const id = useId();
  return (
    <CoreView {...fillParent} pointerEvents="none">
      <Svg aria-hidden width={width} height={height}>
        <Defs>
          <RadialGradient
            id={id}
            cx={0}
            cy={0}
            r={1}
            gradientUnits="userSpaceOnUse"
            gradientTransform="matrix(-597 -105 675.252 -460.269 597 105.468)"
          >
            <Stop offset={0} stopColor="#066AC1" />
            <Stop offset={0.371971} stopColor="#066ABC" stopOpacity={0.835} />
            <Stop offset={0.884615} stopColor="#046BA2" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect width={width} height={height} rx={BORDER_RADIUS} fill={`url(#${id})`} fillOpacity={0.5} />
      </Svg>
    </CoreView>
  );
}
