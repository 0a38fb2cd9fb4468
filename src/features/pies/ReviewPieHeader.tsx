import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { type PieCompositionSlice, PieCompositionOverview } from './PieCompositionOverview';
import { PieIcon } from './PieIcon';
import { PieSize } from './pieSizes';

type Props = { icon?: string | null; iconType?: 'ICON' | 'TICKER'; name: string; slices: readonly PieCompositionSlice[] };

/** Of which pie a review speaks. */
export const ReviewPieHeader = ({ icon, iconType, name, slices }: Props) => (
  <CoreView alignItems="center" gap={10} padding={20}>
    <PieCompositionOverview slices={slices} size={PieSize.Small} renderAllSlicesAsBalanced>
      <PieIcon icon={icon} iconType={iconType} size={35} noBackground />
    </PieCompositionOverview>
    <CoreText.ContentTitle plain textAlign="center">
      {name}
    </CoreText.ContentTitle>
  </CoreView>
);
