import { CoreScrollView, type CoreScrollViewProps } from '@/core/ui/CoreScrollView';

/** For screens with a chart in them. */
export const LightweightChartContainerScrollView = (props: CoreScrollViewProps) => <CoreScrollView {...props} nestedScrollEnabled />;
