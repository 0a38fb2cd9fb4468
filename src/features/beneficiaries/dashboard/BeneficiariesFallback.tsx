import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';

/**
 * Only the truthiness of the error counts, and loading outweighs it: during a retry the skeleton
 * rows come back. With neither an error nor loading, the skeleton shows too.
 */
type Props = { error: unknown; isLoading: boolean; refresh: () => Promise<void> };

/** In place of what isn't there yet, or couldn't be loaded. */
export const BeneficiariesFallback = ({ error, isLoading, refresh }: Props) =>
  error && !isLoading ? (
    <Retry onRetry={refresh} isLoading={isLoading} />
  ) : (
    <CoreView padding={20} gap={12} testID="beneficiaries-loading">
      {[0, 1, 2].map((row) => (
        <Skeleton.Row key={row} height={62} gap={12}>
          <Skeleton.Skull diameter={50} />
          <Skeleton.Bone flex={1} height={40} />
        </Skeleton.Row>
      ))}
    </CoreView>
  );
