import type { ReactNode, Ref } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { PieSliceSumIndicator } from './PieSliceSumIndicator';

type Props = {
  ref?: Ref<ShakeableHandle>;
  /** What the shares make together. */
  percent: number;
  isComplete: boolean;
  onShareOut: () => void;
  children: ReactNode;
};

/** Stays in view above those who share: how much is given, and a button that gives the rest. */
export function ShareOutBar({ ref, percent, isComplete, onShareOut, children }: Props) {
  const translate = useTranslate();
  return (
    <CoreView backgroundColor="mainBackground">
      <CoreAnimations.Shakeable ref={ref}>
        <CoreRow gap={12} paddingHorizontal={20} minHeight={72}>
          <PieSliceSumIndicator
            size={52}
            width={3}
            overflowWidth={3}
            progressValue={percent}
            progressColor={percent > 100 ? 'negative' : isComplete ? 'positive' : 'brand'}
            overflowProgressColor="negative"
            pulse={false}
          />
          {children}
          {!isComplete && (
            <CoreButton.SecondaryTiny text={translate('create-pie.slices.share-out')} onPress={onShareOut} testID="share-out" />
          )}
        </CoreRow>
      </CoreAnimations.Shakeable>
      <HorizontalSeparator />
    </CoreView>
  );
}
