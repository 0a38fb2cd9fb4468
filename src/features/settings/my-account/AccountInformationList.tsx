import type { ReactNode } from 'react';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';

type Props = {
  query: { data: unknown; error: unknown; isLoading: boolean; refresh: () => Promise<void> };
  /** Once there is data. */
  children: ReactNode;
};

/** One of the lists of details, with what stands there until it has come. */
export function AccountInformationList({ query: { data, error, isLoading, refresh }, children }: Props) {
  if (!data && error) return <Retry isLoading={isLoading} onRetry={refresh} />;
  return <CoreScrollView contentContainerStyle={{ paddingBottom: 20 }}>{data ? children : <Placeholder />}</CoreScrollView>;
}

const widths = ['55%', '35%', '45%', '70%', '40%', '30%'] as const;

const Placeholder = () => (
  <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding}>
    {widths.map((width) => (
      <CoreView key={width} height={70} justifyContent="center" gap={9}>
        <Skeleton.Bone width="25%" height={12} />
        <Skeleton.Bone width={width} height={15} />
      </CoreView>
    ))}
  </Skeleton.Container>
);
