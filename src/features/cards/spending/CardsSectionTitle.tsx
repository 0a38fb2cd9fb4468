import type { ReactNode } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { Skeleton } from '@/core/ui/Skeleton';

export const CardsSectionTitleHeight = 25;

type Props = { text: string; loading?: boolean; onInfoButtonPress?: PressAction; rightAction?: ReactNode; marginBottom?: number };

const TitleSkeleton = () => <Skeleton.Bone width={100} height={CardsSectionTitleHeight} />;

/** Heads a section of the card's pages. */
export const CardsSectionTitle = ({ text, loading = false, onInfoButtonPress, rightAction, marginBottom = 10 }: Props) => (
  <CoreRow justifyContent="space-between" gap={12} marginBottom={marginBottom}>
    <CoreAnimations.FadeInOut condition={!loading} FalseComponent={TitleSkeleton} flexShrink={1}>
      <CoreRow gap={6} flexShrink={1} hitSlop={10} onPress={onInfoButtonPress}>
        <CoreText.ContentTitle role="heading" lineHeight={CardsSectionTitleHeight} flexShrink={1}>
          {text}
        </CoreText.ContentTitle>
        {onInfoButtonPress && <Icon name="info-small" size={16} color="text1" />}
      </CoreRow>
    </CoreAnimations.FadeInOut>
    {rightAction}
  </CoreRow>
);
