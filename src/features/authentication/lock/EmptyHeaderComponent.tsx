import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { CoreView } from '@/core/ui/CoreView';

/** Keeps the content where it stands on screens with a header. */
export const EmptyHeaderComponent = () => <CoreView height={useScreenHeaderHeight()} />;
