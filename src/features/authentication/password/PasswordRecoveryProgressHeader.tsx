import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { CoreView } from '@/core/ui/CoreView';
import { ProgressBar } from '@/core/ui/ProgressBar';

const STEPS = 2;

/** How far the way to a new password has come. */
export function PasswordRecoveryProgressHeader({ step }: { step: 1 | 2 }) {
  return (
    <CoreView
      position="absolute"
      top={0}
      left={0}
      right={0}
      height={useScreenHeaderHeight()}
      justifyContent="flex-end"
      backgroundColor="mainBackground"
    >
      <ProgressBar width="100%" thickness="thin" progress={(step / STEPS) * 100} progressColor="positive" />
    </CoreView>
  );
}

export const FirstStepHeader = () => <PasswordRecoveryProgressHeader step={1} />;
export const SecondStepHeader = () => <PasswordRecoveryProgressHeader step={2} />;
