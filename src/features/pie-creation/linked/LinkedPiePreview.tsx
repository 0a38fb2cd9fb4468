/*
 * Draws a linked pie as a single row, and the placeholder that stands in for that row while its
 * data loads. The row is purely presentational: its props decide what appears, and it fetches
 * nothing itself. The composition chart comes first, with a brand avatar inside it when a brand
 * name is given. Beside it stand the title and one line of attribution. The placeholder repeats
 * this arrangement so that the content doesn't jump when it arrives.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PressableCardTitle } from '@/core/ui/PressableCard';
import { Skeleton } from '@/core/ui/Skeleton';
import { EmptyArray } from '@/core/util/empty';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize, PieSizeConfig } from '@/features/pies/pieSizes';
import { ProfileOpener } from '@/features/social/ProfileOpener';

/**
 * Only 'own' is tested by the row. The other two kinds are told apart by which of creator and
 * brand name is passed in.
 */
export type LinkedPieType = 'own' | 'social' | 'institutional';
export type LinkedPieSlice = { ticker: string; expectedShare: number };

/**
 * Read from the same configuration as the chart's small size, so the placeholder circle follows if
 * that size changes.
 */
const { size: RING } = PieSizeConfig[PieSize.Small];

type Props = {
  pieId: number;
  pieType: LinkedPieType;
  pieName?: string;
  pieSlices?: readonly LinkedPieSlice[];
  pieCreator?: PublicProfile;
  institutionalPieBrandName?: string;
  /** In place of the maker's profile. */
  onProfilePress?: () => void;
  /**
   * Required for all kinds of pie, though it is used only where a creator's profile can be opened.
   */
  loggingProps: Record<string, unknown>;
  showForwardArrow?: boolean;
};

/** A pie in one row: what it is made of, its name, and whose it is. */
export function LinkedPiePreview({ pieType, pieName, pieSlices = EmptyArray, pieCreator, institutionalPieBrandName, ...props }: Props) {
  const { onProfilePress, loggingProps, showForwardArrow, pieId } = props;
  const translate = useTranslate();
  // The slices carry targets but no holdings, so a currentShare of 0 is filled in for the chart,
  // which is told to draw them as balanced. In the attribution line 'own' wins even if a creator
  // is passed too, then the creator, then the brand name; with none of these the line is left out.
  return (
    <CoreRow gap={15} testID={`linked-pie-${pieId}`}>
      <PieCompositionOverview
        slices={pieSlices.map((slice) => ({ ...slice, currentShare: 0 }))}
        size={PieSize.Small}
        renderAllSlicesAsBalanced
      >
        {institutionalPieBrandName && <InstitutionalPieBrandAvatar name={institutionalPieBrandName} size={36} round />}
      </PieCompositionOverview>
      <CoreView flex={1} gap={3} alignItems="flex-start">
        <PressableCardTitle>
          <CoreText.ContentTitle plain lineHeight="compact" numberOfLines={2}>
            {pieName}
          </CoreText.ContentTitle>
        </PressableCardTitle>
        {pieType === 'own' ? (
          <CoreText.DescriptionLight color="brand" lineHeight="compact">
            {translate('social.pie.own')}
          </CoreText.DescriptionLight>
        ) : pieCreator ? (
          <ProfileOpener profileIdForNavigation={pieCreator.id} loggingProps={loggingProps} onPress={onProfilePress}>
            <CoreText.DescriptionLight color="text2" lineHeight="compact" numberOfLines={1}>
              {translate('social.pie.by-user', { username: pieCreator.username })}
            </CoreText.DescriptionLight>
          </ProfileOpener>
        ) : (
          institutionalPieBrandName && (
            <CoreText.DescriptionLight plain color="text2" lineHeight="compact" numberOfLines={1}>
              {institutionalPieBrandName}
            </CoreText.DescriptionLight>
          )
        )}
      </CoreView>
      {showForwardArrow && <Icon name="direction-direction-forward-thickness-default" size={14} color="icon" />}
    </CoreRow>
  );
}

/**
 * An institutional pie gets no second bar, so its placeholder is a circle and a title alone.
 */
export const LinkedPiePreviewSkeletons = ({ isInstitutionalPie }: { isInstitutionalPie: boolean }) => (
  <Skeleton.Container flexDirection="row" alignItems="center" gap={15}>
    <Skeleton.Skull diameter={RING} />
    <CoreView flex={1} gap={8}>
      <Skeleton.Bone width="60%" height={16} />
      {!isInstitutionalPie && <Skeleton.Bone width="40%" height={12} />}
    </CoreView>
  </Skeleton.Container>
);
