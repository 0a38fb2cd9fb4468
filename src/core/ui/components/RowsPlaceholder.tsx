import { CoreRow, CoreView } from '../CoreView';
import { DefaultScrollViewPadding } from '../scrollInsets';
import { Skeleton } from '../Skeleton';

/** Of rows with a picture, a name and a figure. */
export const RowsPlaceholder = () => (
  <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding}>
    {[0, 1, 2, 3, 4, 5].map((row) => (
      <CoreRow key={row} gap={12} height={72}>
        <Skeleton.Skull diameter={40} />
        <CoreView flex={1} gap={8}>
          <Skeleton.Bone width="60%" height={14} />
          <Skeleton.Bone width="30%" height={10} />
        </CoreView>
        <Skeleton.Bone width={70} height={14} />
      </CoreRow>
    ))}
  </Skeleton.Container>
);
