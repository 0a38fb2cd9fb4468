import { Skeleton } from '@/core/ui/Skeleton';

export const SetCardPinWidgetSkeleton = () => (
  <Skeleton.Container marginTop={30}>
    <Skeleton.Bone width={60} height={17} marginBottom={2} />
    <Skeleton.Bone width={280} height={37} marginBottom={15} />
    <Skeleton.Bone width={120} height={17} marginBottom={2} />
    <Skeleton.Bone width={280} height={37} marginBottom={15} />
    <Skeleton.Bone width={130} height={37} />
  </Skeleton.Container>
);

export const ViewPinWidgetSkeleton = ({ webViewHeight }: { webViewHeight: number }) => (
  <Skeleton.Container width={300} height={webViewHeight} alignItems="center">
    <Skeleton.Bone width={80} height={40} marginTop={10} marginBottom={35} />
    <Skeleton.Bone width={150} height={50} />
  </Skeleton.Container>
);
