/*
 * Fades from a skeleton to the portfolio's content once the initial loading is over. The content
 * and the opener are not mounted before that, so the opener's effects first run with the loaded
 * rows.
 */
import type { ComponentType, ReactNode } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { useColors } from '@/core/ui/theme';
import type { PortfolioLayout } from '../invest/equityPortfolioTab';
import { usePortfolioFadeInDuration } from './usePortfolioColumns';

type Props = {
  isInitiallyLoading: boolean;
  layout: PortfolioLayout;
  Skeleton: ComponentType;
  DetachedOpener: ComponentType;
  children: ReactNode;
};

/** The placeholder until it is known what there is, then the list. */
export function PortfolioFrame({ isInitiallyLoading, layout, Skeleton, DetachedOpener, children }: Props) {
  const { mainBackground } = useColors();
  // The opener belongs to the multi-column layout alone, as the others have no details column to
  // fill. A fade-in of 0 drops the animation; undefined leaves the duration to the animation
  // component.
  return (
    <CoreAnimations.FadeInOut
      flex={1}
      backgroundColor={mainBackground}
      condition={!isInitiallyLoading}
      fadeInDuration={usePortfolioFadeInDuration(isInitiallyLoading, layout)}
      fadeOutDuration={400}
      FalseComponent={Skeleton}
    >
      {!isInitiallyLoading && (
        <>
          {layout === 'multi-column' && <DetachedOpener />}
          {children}
        </>
      )}
    </CoreAnimations.FadeInOut>
  );
}
