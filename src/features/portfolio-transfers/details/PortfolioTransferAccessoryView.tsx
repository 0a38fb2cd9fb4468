import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { LogobadgeTypeWarningImage } from '@/core/ui/images/badgeImages';
import type { AccessoryStatus } from './transferSteps';

type Props = { status: AccessoryStatus; containerSize?: number; marginTop?: number; hasSizeWhenEmpty?: boolean };

const icons = {
  verified: { name: 'check-size-default-with-bg', color: 'brand' },
  pending: { name: 'pending-order', color: 'icon' },
  cancelled: { name: 'cancelled', color: 'icon' },
} as const;

/** What has become of a step. */
export function PortfolioTransferAccessoryView({ status, containerSize = 32, marginTop, hasSizeWhenEmpty = false }: Props) {
  const size = status !== 'empty' || hasSizeWhenEmpty ? containerSize : 0;
  return (
    <CoreView
      width={size}
      height={size}
      marginTop={marginTop}
      alignItems="center"
      justifyContent="center"
      testID={`transfer-step-${status}`}
    >
      {status === 'warning' && <LogobadgeTypeWarningImage forceDimensions={{ width: 32, height: 32 }} />}
      {status !== 'warning' && status !== 'empty' && <Icon {...icons[status]} size={24} />}
    </CoreView>
  );
}
