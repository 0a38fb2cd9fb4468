import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { Skeleton } from '@/core/ui/Skeleton';

// What stands around generated texts.

export const PortfolioAnalysisFadeDuration = 500;

/** Beside a section's title, once there is something to say. @public */
export function AiAnalysisHeaderRightText({ isLoading, ...props }: CoreTextProps & { isLoading: boolean }) {
  return (
    <CoreAnimations.FadeInOut condition={!isLoading} fadeInDuration={PortfolioAnalysisFadeDuration}>
      <CoreText.DescriptionLight color="text2" textAlign="center" lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit {...props} />
    </CoreAnimations.FadeInOut>
  );
}

export const AiSectionSkeleton = () => (
  <Skeleton.Container height={50} justifyContent="space-between">
    <Skeleton.Bone height={20} />
    <Skeleton.Bone height={20} width="70%" />
  </Skeleton.Container>
);
