import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { PieSizeConfig } from '@/features/pies/pieSizes';
import { SocialPieTileAvatarSize, SocialPieTileBodyPieSize } from './SocialPieTile';

/** What a list of the community's pies is, above its first. @public */
export function SocialPieTileListDescriptionContainer({ isLoading, descriptionKey }: { isLoading: boolean; descriptionKey?: TextKey }) {
  const translate = useTranslate();
  if (!isLoading && !descriptionKey) return null;
  return (
    <CoreView>
      <CoreView height={5} backgroundColor="altBackground" />
      <CoreRow padding={20}>
        <CoreView width={32} height={32} marginRight={14} alignItems="center" justifyContent="center">
          <Icon name="info" size={24} color="icon" />
        </CoreView>
        {isLoading ? (
          <Skeleton.Bone width="80%" height={7} />
        ) : (
          <CoreText.DescriptionLight flex={1} numberOfLines={2} adjustsFontSizeToFit>
            {descriptionKey && translate(descriptionKey)}
          </CoreText.DescriptionLight>
        )}
      </CoreRow>
    </CoreView>
  );
}

/** Of a pie that can only be chosen. */
export function SocialPieTileRestrictedSkeleton(props: CoreViewProps) {
  return (
    <CoreView {...props} borderRadius={20} borderWidth={1} borderColor="stroke">
      <Skeleton.Container margin={20}>
        <Skeleton.Row gap={10}>
          <Skeleton.Skull diameter={40} />
          <Skeleton.Bone width="60%" height={35} />
        </Skeleton.Row>
        <Skeleton.Row>
          <CoreView flex={1}>
            <Skeleton.Bone width="60%" height={32} marginTop={40} marginBottom={15} />
            <Skeleton.Bone width="60%" height={20} />
          </CoreView>
          <Skeleton.Skull diameter={114} />
        </Skeleton.Row>
      </Skeleton.Container>
    </CoreView>
  );
}

export const SocialPieTileSkeletonHeight = 250;
const { size: RING, balancedSliceThickness: THICKNESS } = PieSizeConfig[SocialPieTileBodyPieSize];

export function SocialPieTileSkeleton() {
  return (
    <Skeleton.Container height={SocialPieTileSkeletonHeight} paddingHorizontal={20} paddingTop={15}>
      <Skeleton.Row gap={10}>
        <Skeleton.Skull diameter={SocialPieTileAvatarSize} />
        <CoreView flex={1}>
          <Skeleton.Bone width="38%" height={7} />
          <Skeleton.Bone width="25%" height={7} marginTop={13} />
        </CoreView>
      </Skeleton.Row>
      <Skeleton.Row flex={1}>
        <CoreView flex={1}>
          <Skeleton.Bone width="65%" height={7} marginTop={40} />
          <Skeleton.Bone width="48%" height={7} marginTop={30} />
        </CoreView>
        <CoreView marginBottom={13}>
          <Skeleton.Skull diameter={RING} />
          <CoreView
            position="absolute"
            top={THICKNESS}
            left={THICKNESS}
            width={RING - 2 * THICKNESS}
            height={RING - 2 * THICKNESS}
            borderRadius={RING / 2}
            backgroundColor="mainBackground"
          />
        </CoreView>
      </Skeleton.Row>
      <HorizontalSeparator />
      <Skeleton.Row gap={10} marginVertical={15}>
        <Skeleton.Skull diameter={20} />
        <Skeleton.Bone width="40%" height={7} />
      </Skeleton.Row>
    </Skeleton.Container>
  );
}

/** Of who shared a pie. */
export const SharedPieCreatorSectionSkeleton = () => (
  <Skeleton.Container flexDirection="row" alignItems="center" gap={10}>
    <Skeleton.Skull diameter={50} />
    <CoreView gap={6}>
      <Skeleton.Bone width={100} height={16} />
      <Skeleton.Bone width={100} height={16} />
    </CoreView>
  </Skeleton.Container>
);
