/*
 * Draws the tile of a ready-made pie group and the skeleton shown in its place while groups load.
 * One variant, the default where it can be found, speaks for the whole group: its holdings, return
 * and cost are shown beside the number of variants. The height function is shared by tile and
 * skeleton, and the list uses it to count how many skeletons it needs. A change to the tile's
 * layout therefore has to be carried over to those heights.
 */
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { HighlightedTileContainer } from '@/core/ui/components/HighlightedTileContainer';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type MarginKey, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';
import { getThemeColorNameForNumber, useColors } from '@/core/ui/theme';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';
import { PieSize } from '@/features/pies/pieSizes';
import { findMostTellingReturn } from './averageAnnualReturns';
import { getReadyMadePieTitle } from './readyMadePieTitle';

/**
 * Chooses how the tile invites a press: an arrow in the title row, or a button at the bottom,
 * which makes the tile 70 higher.
 */
export type InstitutionalPieButtonMode = 'forward-arrow' | 'footer';
/**
 * The height of the band above a highlighted skeleton. It is added to the tile's height and also
 * used as top padding, so the inner part keeps its size.
 */
export const InstitutionalPieGroupsTileSkeletonHighlightHeight = 40;
/** A highlighted one is higher by its band. */
export const getInstitutionalPieGroupsTileSkeletonHeight = (buttonMode: InstitutionalPieButtonMode): number =>
  buttonMode === 'footer' ? 325 : 255;

type Margins = Pick<CoreViewProps, MarginKey>;
/**
 * The tile takes only these three margins, which are passed on to the container as they are.
 */
type Props = Pick<Margins, 'marginTop' | 'marginBottom' | 'marginHorizontal'> & {
  group: InstitutionalPieGroup;
  /** See `findSuggestedGroup`. */
  isSuggested: boolean;
  buttonMode: InstitutionalPieButtonMode;
  /**
   * Gets the whole group, from a press on the tile as well as on the footer's button.
   */
  onPress: (group: InstitutionalPieGroup) => void;
};

/** A ready-made pie: what it returned, beside what it is made of. */
export function InstitutionalPieGroupTile({ group, isSuggested, buttonMode, onPress, ...margins }: Props) {
  // `groupName` is also part of the description's translation key and of the test id, so a group
  // needs a text under that name.
  const { groupName, brandName, pieVariants, defaultPieId } = group;
  const translate = useTranslate();
  // One decimal of a percentage is three decimals of the fraction, which is why the colour of the
  // same figure is asked for with 3: 0.1234 is written as 12.3%, and 0.123 is that fraction to
  // three places.
  const formatReturn = usePercentFormatter('const-precision', 1, 'exceptZero');
  const formatCost = usePercentFormatter('const-precision', 2);
  // Falls back to the first variant if the default's id isn't among them. With no variants it is
  // undefined: the tile still shows its name and description, but the chart has no slices and the
  // cost line is left out.
  const pie = pieVariants.find(({ id }) => id === defaultPieId) ?? pieVariants[0];
  // May find nothing, for instance when a pie has no returns yet; the figure and its caption are
  // then left out together.
  const shown = findMostTellingReturn(pie);
  return (
    <HighlightedTileContainer
      {...margins}
      highlightText={isSuggested ? translate('label.default-option') : undefined}
      onPress={() => onPress(group)}
      testID={`institutional-pie-${groupName}`}
    >
      <CoreView padding={20} minHeight={getInstitutionalPieGroupsTileSkeletonHeight(buttonMode) - 2}>
        <CoreRow gap={15}>
          <InstitutionalPieBrandAvatar name={brandName} size={50} round />
          <CoreText.ContentTitle flex={1} lineHeight="compact" numberOfLines={2}>
            {getReadyMadePieTitle(translate, group)}
          </CoreText.ContentTitle>
          {buttonMode === 'forward-arrow' && (
            <Icon
              name="direction-direction-forward-thickness-default"
              size={14}
              color="brand"
              containerSize={36}
              backgroundColor="highlightBrand"
            />
          )}
        </CoreRow>
        <CoreText.DescriptionLight marginTop={10} lineHeight="compact" color="text2" numberOfLines={2}>
          {translate(`institutional-pie.${groupName}.description`)}
        </CoreText.DescriptionLight>
        <CoreRow gap={25} marginTop={14} flexGrow={1}>
          <PieCompositionOverview
            slices={(pie?.holdings ?? []).map(({ ticker, percent }) => ({ ticker, expectedShare: percent, currentShare: 0 }))}
            size={PieSize.Medium}
            renderAllSlicesAsBalanced
          >
            <CoreText.ContentStrong plain lineHeight="compact">
              {pie?.holdings.length}
            </CoreText.ContentStrong>
            <CoreText.Caption color="text2">{translate('pies.holdings')}</CoreText.Caption>
          </PieCompositionOverview>
          <CoreView flex={1} gap={4}>
            {shown && (
              <>
                <CoreText.Heading plain lineHeight="compact" color={getThemeColorNameForNumber(shown.value, 3, 'text1')}>
                  {formatReturn(shown.value)}
                </CoreText.Heading>
                <CoreText.DescriptionLight lineHeight="compact" color="text2">
                  {translate(`create-pie.ready-made.return.${shown.key}`)}
                </CoreText.DescriptionLight>
              </>
            )}
            {pie && (
              <CoreText.Caption color="text2">
                {pieVariants.length === 1
                  ? translate('create-pie.ready-made.one-variant-and-cost', { cost: formatCost(pie.ter) })
                  : translate('create-pie.ready-made.variants-and-cost', { count: pieVariants.length, cost: formatCost(pie.ter) })}
              </CoreText.Caption>
            )}
          </CoreView>
        </CoreRow>
        {buttonMode === 'footer' && <CoreButton.Secondary text={translate('label.select-pie')} onPress={() => onPress(group)} />}
      </CoreView>
    </HighlightedTileContainer>
  );
}

/**
 * `isHighlighted` is decided by the caller, since there is no group yet whose suggestion could be
 * looked up.
 */
type SkeletonProps = Margins & { buttonMode: InstitutionalPieButtonMode; isHighlighted: boolean };

export function InstitutionalPieGroupsTileSkeleton({ buttonMode, isHighlighted, ...margins }: SkeletonProps) {
  const { altBackground, stroke } = useColors();
  // The height without the band. With the footer button it is 325, or 365 in all when highlighted;
  // with the arrow it is 255, or 295.
  const height = getInstitutionalPieGroupsTileSkeletonHeight(buttonMode);
  // A highlighted skeleton has the same colour for border and background, so that the two merge
  // into one band around the inner view, which is painted in the main background again.
  const color = isHighlighted ? altBackground : stroke;
  return (
    <CoreView
      {...margins}
      height={height + (isHighlighted ? InstitutionalPieGroupsTileSkeletonHighlightHeight : 0)}
      paddingTop={isHighlighted ? InstitutionalPieGroupsTileSkeletonHighlightHeight : 0}
      borderRadius={20}
      borderWidth={isHighlighted ? 2 : 1}
      borderColor={color}
      backgroundColor={isHighlighted ? 'altBackground' : 'mainBackground'}
      overflow="hidden"
      testID="institutional-pie-skeleton"
    >
      <CoreView height={height} padding={20} borderRadius={20} backgroundColor="mainBackground">
        <Skeleton.Container>
          <CoreRow gap={15}>
            <Skeleton.Skull diameter={50} />
            <Skeleton.Bone flex={1} height={25} />
          </CoreRow>
          <Skeleton.Bone height={25} marginTop={10} />
          <Skeleton.Bone height={120} marginTop={10} />
          {buttonMode === 'footer' && <Skeleton.Bone height={50} marginTop={20} borderRadius={25} />}
        </Skeleton.Container>
      </CoreView>
    </CoreView>
  );
}
