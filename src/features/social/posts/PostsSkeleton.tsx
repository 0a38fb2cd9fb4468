/*
 * Draws grey placeholders in the shape of posts: avatar and name, title, text and a row of
 * actions. The widths of the text lines also serve as their keys, so no two may be equal.
 */
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';

/** As high as a post with four lines. */
const PostSkeleton = () => (
  <Skeleton.Container padding={20} gap={12}>
    <Skeleton.Row gap={10}>
      <Skeleton.Skull diameter={40} />
      <Skeleton.Col flex={1} gap={6}>
        <Skeleton.Wurst width={90} height={12} />
        <Skeleton.Wurst width={120} height={10} />
      </Skeleton.Col>
      <Skeleton.Wurst width={45} height={12} />
    </Skeleton.Row>
    <Skeleton.Wurst width="60%" height={16} />
    {(['100%', '95%', '98%', '50%'] as const).map((width) => (
      <Skeleton.Wurst key={width} width={width} height={11} />
    ))}
    <Skeleton.Row gap={24} marginTop={4}>
      <Skeleton.Wurst width={84} height={16} />
      <Skeleton.Wurst width={36} height={16} />
      <Skeleton.Wurst width={28} height={16} />
    </Skeleton.Row>
  </Skeleton.Container>
);

export function PostsSkeleton() {
  // The three placeholders don't change places, so the index will do as key. Each has a strip of
  // background above it to set it apart.
  return [0, 1, 2].map((index) => (
    <CoreView key={index}>
      <CoreView height={5} backgroundColor="altBackground" />
      <PostSkeleton />
    </CoreView>
  ));
}
