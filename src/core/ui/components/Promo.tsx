import type { ComponentType } from 'react';
import type { ViewStyle } from 'react-native';
import { AmplitudeLogger, type EventProperties } from '@/core/analytics/amplitude';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreButton, type CoreButtonProps } from '../CoreButton';
import { CoreText, type CoreTextProps } from '../CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '../CoreView';
import type { ImageAssetProps } from '../createImageAssetComponent';
import type { ColorCode } from '../palettes';
import type { PressAction } from '../pressAction';
import { useColors } from '../theme';
import { DismissableContainer, type DismissableContainerProps, useDismissableContainerContext } from './DismissableContainer';
import { HighlightConfigBySize, PromoConfigBySize, type PromoSize, usePromoSize } from './promoPresets';

export const PromoBorderRadius = 15;

export type PromoProps = Omit<DismissableContainerProps, 'children'> &
  Pick<CoreViewProps, MarginKey | 'width' | 'minWidth' | 'height'> & {
    size?: PromoSize;
    text?: string;
    description?: string;
    /** Without it there is no button; the whole card can be pressed all the same. */
    buttonText?: string;
    loading?: boolean;
    onPress?: PressAction;
    ImageComponent?: ComponentType<Pick<ImageAssetProps, 'style' | 'forceDimensions'>>;
    /** The picture's size as a share of the room there is. */
    ratio?: number;
    /** On a tab above the card. */
    highlight?: string;
    highlightColor?: ColorCode;
    highlightTextColor?: ColorCode;
    TextComponent?: ComponentType<CoreTextProps>;
    DescriptionTextComponent?: ComponentType<CoreTextProps>;
    ButtonComponent?: ComponentType<CoreButtonProps>;
    textNumberOfLines?: number;
    spaceBetweenTextAndDescription?: number;
    getAmplitudeEventAdditionalProps?: () => EventProperties;
  };

/** A card that invites to something, until it is sent away. */
export const Promo = ({
  dismissible = true,
  disableAnimation,
  dismissRecoveryStrategy,
  disableLocalStorage,
  onDidDismiss,
  ...card
}: PromoProps) => (
  <DismissableContainer {...{ dismissible, disableAnimation, dismissRecoveryStrategy, disableLocalStorage, onDidDismiss }} id={card.id}>
    <PromoCard {...card} dismissible={dismissible} />
  </DismissableContainer>
);

function PromoCard({ id, dismissible, onPress, getAmplitudeEventAdditionalProps, ...props }: PromoProps) {
  const dismiss = useDismissableContainerContext();
  const size = usePromoSize(props.size);
  const highlightHeight = props.highlight ? getHighlightHeight(size) : 0;
  const log = (name: string) => AmplitudeLogger.logEvent(name, { id, ...getAmplitudeEventAdditionalProps?.() });
  const { margin, marginVertical = margin, marginTop = marginVertical, marginBottom = marginVertical } = props;
  const { marginHorizontal = margin, marginLeft = marginHorizontal, marginRight = marginHorizontal } = props;
  return (
    <CoreView
      {...{ marginBottom, marginLeft, marginRight }}
      marginTop={marginTop}
      paddingTop={highlightHeight}
      width={props.width}
      minWidth={props.minWidth}
    >
      {props.highlight ? <PromoHighlight {...props} size={size} /> : null}
      <CoreView
        height={props.height}
        flexDirection={PromoConfigBySize[size].flexDirection === 'row' ? 'row' : 'column-reverse'}
        borderRadius={PromoBorderRadius}
        borderWidth={1}
        borderColor="stroke"
        backgroundColor="widgetBackground"
        overflow="hidden"
        onPress={
          onPress && {
            isLoading: typeof onPress === 'object' && onPress.isLoading,
            toggle(event) {
              log('promo-pressed');
              return typeof onPress === 'function' ? onPress(event) : 'toggle' in onPress ? onPress.toggle(event) : onPress.open();
            },
          }
        }
        testID={`promo-${id}`}
      >
        <PromoTextAndButtonContainer {...props} size={size} isBesideCloseButton={dismissible && !props.ImageComponent} />
        <PromoImageContainer {...props} size={size} />
      </CoreView>
      {dismissible && (
        <CoreButton.Icon
          icon="close-size-medium"
          iconSize={12}
          iconColor="altIcon"
          position="absolute"
          top={highlightHeight + 2}
          right={2}
          onPress={() => {
            log('promo-dismissed');
            dismiss();
          }}
        />
      )}
    </CoreView>
  );
}

type PartProps = Omit<PromoProps, 'id' | 'size'> & { size: PromoSize };

const CLOSE_BUTTON_ROOM = 34;

function getHighlightHeight(size: PromoSize): number {
  const { lineHeight, paddingTop, paddingBottom } = HighlightConfigBySize[size];
  return lineHeight + paddingTop + paddingBottom;
}

/** Its lower part lies behind the card's round corner. */
function PromoHighlight({ highlight, highlightColor, highlightTextColor, size }: PartProps) {
  const { lineHeight, fontSize, ...padding } = HighlightConfigBySize[size];
  return (
    <CoreView position="absolute" top={0} right={0} maxWidth="100%" height={getHighlightHeight(size) + PromoBorderRadius}>
      <CoreView
        {...padding}
        flex={1}
        backgroundColor={highlightColor ?? 'highlightBrand'}
        borderTopLeftRadius={PromoBorderRadius}
        borderTopRightRadius={PromoBorderRadius}
      >
        <CoreText.Master numberOfLines={1} fontSize={fontSize} lineHeight={lineHeight} weight={500} color={highlightTextColor ?? 'brand'}>
          {highlight}
        </CoreText.Master>
      </CoreView>
    </CoreView>
  );
}

const pinned: ViewStyle = { position: 'absolute', right: 0, bottom: 0 };

function PromoImageContainer({ ImageComponent, ratio = 0, size }: PartProps) {
  const container = useContainerDimensions();
  const { flexDirection, imagePaddingLeft, imagePaddingTop, imagePaddingRight, imagePaddingBottom, ...config } = PromoConfigBySize[size];
  const side = Math.max(config.imageSize, container.width * ratio);
  if (!ImageComponent || side === 0) return null;
  return (
    <CoreView
      {...(flexDirection === 'row' ? { alignSelf: 'flex-end' } : { alignSelf: 'center', flexGrow: 1, justifyContent: 'center' })}
      paddingLeft={imagePaddingLeft}
      paddingTop={imagePaddingTop}
      paddingRight={imagePaddingRight}
      paddingBottom={imagePaddingBottom}
      minWidth={side}
    >
      <CoreView width={side} height={side}>
        <ImageComponent style={pinned} forceDimensions={{ width: side, height: side }} />
      </CoreView>
    </CoreView>
  );
}

function PromoTextAndButtonContainer({
  text,
  description,
  buttonText,
  loading,
  textNumberOfLines,
  spaceBetweenTextAndDescription = 5,
  size,
  isBesideCloseButton = false,
  ...components
}: PartProps & { isBesideCloseButton?: boolean }) {
  const { text2 } = useColors();
  const config = PromoConfigBySize[size];
  const Text = components.TextComponent ?? config.TextComponent;
  const Description = components.DescriptionTextComponent ?? config.DescriptionTextComponent;
  const Button = components.ButtonComponent ?? config.ButtonComponent;
  const isShort = isBesideCloseButton && config.flexDirection === 'row';
  const space = text && buttonText ? config.spaceBetweenTextAndButton : 0;
  return (
    <CoreView
      flex={config.flexDirection === 'row' ? 1 : undefined}
      flexDirection={config.titleAndButtonFlexDirection}
      alignItems={config.titleAndButtonAlignItems}
      paddingLeft={config.textAndButtonPaddingLeft}
      paddingTop={config.textAndButtonPaddingTop}
      paddingRight={isShort ? CLOSE_BUTTON_ROOM : config.textAndButtonPaddingRight}
      paddingBottom={config.textAndButtonPaddingBottom}
    >
      {text ? (
        <Text
          textAlign={config.textAlign}
          flexShrink={config.titleFlexShrink}
          numberOfLines={textNumberOfLines}
          adjustsFontSizeToFit={textNumberOfLines !== undefined}
        >
          {text}
        </Text>
      ) : null}
      {description ? (
        <Description textAlign={config.textAlign} color={text2} marginTop={spaceBetweenTextAndDescription}>
          {description}
        </Description>
      ) : null}
      {buttonText ? (
        <CoreView flexDirection="row" marginTop="auto" paddingTop={space}>
          <Button text={buttonText} loading={loading} />
        </CoreView>
      ) : null}
    </CoreView>
  );
}
