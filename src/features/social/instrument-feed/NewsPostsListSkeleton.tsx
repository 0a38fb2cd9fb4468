/*
 * Draws the placeholder of a list of news. The list measures its own height at layout, turns it
 * into a number of rows and draws that many rows of one fixed height. The exported sizes therefore
 * settle both how a row looks and how many fit, and a change to the row height carries over to the
 * count.
 */
import { useState } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';

export const NewsPostPreviewHeight = 140;
export const NewsPictureSize = 100;

/**
 * Rounded up, so that the last row is cut off at the edge instead of leaving a gap: 300 / 140
 * makes 3 rows.
 */
export const countNewsSkeletonRows = (height: number): number => Math.ceil(height / NewsPostPreviewHeight);

export const NewsPostPreviewSkeleton = ({ topSeparator, width }: { topSeparator?: boolean; width?: number | `${number}%` }) => (
  <Skeleton.Container width={width} height={NewsPostPreviewHeight} padding={20}>
    {topSeparator && <HorizontalSeparator position="absolute" top={0} left={20} right={20} />}
    <Skeleton.Row gap={15}>
      <Skeleton.Col flex={1} gap={9}>
        <Skeleton.Wurst width="90%" height={14} />
        <Skeleton.Wurst width="75%" height={14} />
        <Skeleton.Wurst width="95%" height={11} />
        <Skeleton.Wurst width={70} height={10} />
      </Skeleton.Col>
      <Skeleton.Bone width={NewsPictureSize} height={NewsPictureSize} borderRadius={15} />
    </Skeleton.Row>
  </Skeleton.Container>
);

/** Fills its container. */
export function NewsPostsListSkeleton() {
  // Zero until the first layout, so the first render has no rows.
  const [height, setHeight] = useState(0);
  return (
    <CoreView flex={1} overflow="hidden" onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {range(0, countNewsSkeletonRows(height)).map((index) => (
        <NewsPostPreviewSkeleton key={index} topSeparator={index > 0} width="100%" />
      ))}
    </CoreView>
  );
}
