/*
 * Builds the tiles of a card grid, each with its loading and failed looks. Both public tiles work
 * out whether they load and pass their content to Tile, which owns the card, blocks presses and
 * swaps the content for WidgetFailedState on failure. Tile also remembers its height from the
 * loading phase; that number keeps a failed card from shrinking and decides how the retry is laid
 * out.
 */
import { type ComponentType, type ReactNode, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from './CoreAnimations';
import { CoreButton, CoreButtonPresetConfigs, type CoreButtonProps } from './CoreButton';
import { CoreText, type CoreTextProps } from './CoreText';
import { CoreView, type CoreViewProps } from './CoreView';
import { useIsTextLarge } from './fontScale';
import { GroupHeader, type GroupHeaderProps } from './GroupHeader';
import { KeyValueItem } from './KeyValueItem';
import type { Paint } from './palettes';
import { PressableCard, PressableCardTitle } from './PressableCard';
import { Retry } from './Retry';
import { Skeleton } from './Skeleton';
import { useColors } from './theme';

/** The card of home and account screens. */
export const WidgetContainer = (props: CoreViewProps) => (
  <PressableCard backgroundColor="widgetBackground" borderRadius={20} padding={15} forcePressOpacity {...props} />
);

const ContentBlock = () => <Skeleton.Bone width="100%" height="100%" flex={1} />;
/**
 * Takes its height from the button preset, so the placeholder is as high as the button it stands
 * for.
 */
const ButtonTiny = () => <Skeleton.Wurst height={CoreButtonPresetConfigs.PrimaryTiny().height} />;

export const WidgetSkeleton = {
  ContentBlock,
  ButtonTiny,
  VerticalContentWithButton: () => (
    <CoreView flex={1} rowGap={10}>
      <ContentBlock />
      <ButtonTiny />
    </CoreView>
  ),
};

/**
 * The spread comes last, so callers can replace each of these defaults.
 */
export const WidgetFailedStateText = (props: CoreTextProps) => (
  <CoreText.FinePrintStrong color="text2" lineHeight="compact" textAlign="center" {...props} />
);

/**
 * Here glass follows the spread, so it holds whatever Retry passes to its button.
 */
const GlassButton = (props: CoreButtonProps) => <CoreButton.SecondaryTiny {...props} glass />;

type FailedStateProps = { loading?: boolean; retryMinHeight?: number; isNarrow?: boolean; onRetry?: CoreButtonProps['onPress'] };

/**
 * Without onRetry it only says that data is missing. With it, a height below 120 puts message and
 * button side by side, and a narrow tile then drops the message: 100 high and narrow shows the
 * button alone, 150 high shows both. The default of 0 counts as low.
 */
export function WidgetFailedState({ loading, retryMinHeight = 0, isNarrow = false, onRetry }: FailedStateProps) {
  const t = useTranslate();
  const { transparent } = useColors();
  if (!onRetry) {
    return (
      <WidgetFailedStateText margin="auto" flexShrink={1} numberOfLines={2}>
        {t('UIControls.missingData')}
      </WidgetFailedStateText>
    );
  }
  return (
    <Retry
      backgroundColor={transparent}
      ButtonComponent={GlassButton}
      horizontal={retryMinHeight < 120}
      // Beside the button there is no room for a word.
      hideMessage={isNarrow && retryMinHeight < 120}
      isLoading={loading}
      onRetry={onRetry}
    />
  );
}

type TileProps = Omit<CoreViewProps, 'children'> & {
  /**
   * Blocks presses and lets the height be recorded; what is shown meanwhile is up to the content.
   */
  loading?: boolean;
  /**
   * Takes precedence over the content, even while loading is true during another try.
   */
  failed?: boolean;
  onRetry?: CoreButtonProps['onPress'];
};

/** Keeps the height that it had while it loaded when that fails. */
function Tile({ loading, failed, onRetry, disabled, onPress, children, ...props }: TileProps & { children: ReactNode }) {
  // A ref is enough, as the change to failed renders the tile anyway and reads it then. A tile
  // that fails without having loaded has 0 here, which sets no real minimum.
  const loadingHeight = useRef(0);
  // State, unlike the height, because crossing 240 must redraw the failed content.
  const [isNarrow, setIsNarrow] = useState(false);
  return (
    <WidgetContainer
      flexGrow={1}
      flexShrink={1}
      alignSelf="stretch"
      alignItems={props.flexDirection === 'row' ? 'center' : undefined}
      justifyContent="space-between"
      gap={5}
      minHeight={failed ? loadingHeight.current : undefined}
      {...props}
      onPress={failed ? undefined : onPress}
      disabled={disabled || loading}
      onLayout={({ nativeEvent }) => {
        // Layouts outside loading are left out, so the height of the finished or failed content
        // does not replace the remembered one.
        if (loading) loadingHeight.current = nativeEvent.layout.height;
        setIsNarrow(nativeEvent.layout.width < 240);
      }}
    >
      {failed ? (
        <WidgetFailedState loading={loading} onRetry={onRetry} retryMinHeight={loadingHeight.current} isNarrow={isNarrow} />
      ) : (
        children
      )}
    </WidgetContainer>
  );
}

type KeyValueTileProps = TileProps & {
  title: string;
  description?: string;
  titleColor?: Paint;
  descriptionColor?: Paint;
  /**
   * Only the value is still to come, so the title can be read already; for presses and height it
   * counts as loading all the same.
   */
  loadingValue?: boolean;
  /**
   * Drawn during loading too, and told so by showSkeletons; when the tile has failed it is not
   * drawn.
   */
  AdditionalContent?: ComponentType<{ showSkeletons: boolean }>;
  alignAdditionalContent?: 'right' | 'bottom';
};

function KeyValueTile({
  title,
  description,
  titleColor,
  descriptionColor,
  loading = false,
  loadingValue = false,
  AdditionalContent,
  alignAdditionalContent = 'right',
  ...props
}: KeyValueTileProps) {
  // The default direction of the tile: content on the right makes a row, with the title block at
  // its lower end, and content at the bottom makes a column.
  const isRow = alignAdditionalContent === 'right';
  // Large text wraps sooner, so the title gets a third line.
  const isTextLarge = useIsTextLarge();
  return (
    <Tile flexDirection={isRow ? 'row' : 'column'} {...props} loading={loading || loadingValue}>
      <PressableCardTitle flexShrink={1} flexGrow={1} alignSelf={isRow ? 'flex-end' : undefined} aria-label={loading ? title : undefined}>
        <KeyValueItem.Vertical
          variant="tiny"
          keyText={title}
          keyColor={titleColor}
          keyNumberOfLines={isTextLarge ? 3 : 2}
          keySelectable={false}
          valueText={description}
          valueColor={descriptionColor}
          valueNumberOfLines={1}
          valueSelectable={false}
          loading={loading}
          loadingValue={loadingValue}
        />
      </PressableCardTitle>
      {AdditionalContent && <AdditionalContent showSkeletons={loading || loadingValue} />}
    </Tile>
  );
}

type GroupHeaderTileProps = TileProps &
  Pick<GroupHeaderProps, 'title' | 'rightText' | 'RightTextComponent'> & {
    AdditionalContent?: ComponentType;
    /** Shown while it loads. */
    Skeleton?: ComponentType;
  };

/**
 * Unlike the key-value tile, loading here replaces title and content together, through the
 * condition of FadeInOut. The Skeleton prop is renamed so that it does not hide the imported
 * Skeleton.
 */
function GroupHeaderTile({
  title,
  rightText,
  RightTextComponent,
  AdditionalContent,
  Skeleton: LoadingContent = ContentBlock,
  loading = false,
  ...props
}: GroupHeaderTileProps) {
  return (
    <Tile paddingTop={12} {...props} loading={loading}>
      <CoreAnimations.FadeInOut condition={!loading} FalseComponent={LoadingContent} flexGrow={1}>
        <PressableCardTitle>
          <GroupHeader
            size="small"
            compact
            title={title}
            adjustsTitleFontSizeToFit
            disableLeftTitleSpacing
            disableRightTitleSpacing
            rightText={rightText}
            RightTextComponent={RightTextComponent}
          />
        </PressableCardTitle>
        {AdditionalContent && <AdditionalContent />}
      </CoreAnimations.FadeInOut>
    </Tile>
  );
}

export const Widget = { KeyValueTile, GroupHeaderTile };
