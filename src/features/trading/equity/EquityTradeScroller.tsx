import { memo } from 'react';
import { CoreScrollView, type CoreScrollViewProps } from '@/core/ui/CoreScrollView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';

/** What a tab of the ticket scrolls in. Where there is room its content fills it. */
export const EquityTradeScroller = memo((props: CoreScrollViewProps) => (
  <CoreScrollView contentContainerStyle={{ flexGrow: 1, paddingHorizontal: DefaultScrollViewPadding }} {...props} />
));
