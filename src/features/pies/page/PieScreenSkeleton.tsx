import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { PieCompositionOverview } from '../PieCompositionOverview';
import { PieSize } from '../pieSizes';

/** Of a pie's page, in the sizes of what comes. */
export const PieScreenSkeleton = () => (
  <Skeleton.Container flex={1} paddingHorizontal={20} alignItems="center">
    <Skeleton.Bone width="100%" height={41} borderRadius={12} marginBottom={30} />
    <PieCompositionOverview slices={[]} size={PieSize.ExtraExtraLarge} renderAllSlicesAsBalanced>
      <CoreView alignItems="center" gap={12}>
        <Skeleton.Bone width={36} height={36} />
        <Skeleton.Bone width={200} height={36} />
        <Skeleton.Bone width={130} height={16} />
      </CoreView>
    </PieCompositionOverview>
    <Skeleton.Wurst width={200} height={40} marginTop={30} marginBottom={24} />
    {[0, 1, 2].map((row) => (
      <CoreRow key={row} alignSelf="stretch" gap={16} height={72}>
        <Skeleton.Skull diameter={50} />
        <CoreView flex={1} gap={10}>
          <Skeleton.Bone width={130} height={16} />
          <Skeleton.Bone width={60} height={12} />
        </CoreView>
        <Skeleton.Bone width={80} height={16} />
      </CoreRow>
    ))}
  </Skeleton.Container>
);
