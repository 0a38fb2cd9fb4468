import { useIsFocused } from '@/core/layout/screenFocus';
import { LayoutAnimationTrigger } from '@/core/ui/components/LayoutAnimationTrigger';

/** Rows come and go softly; another instrument's don't. */
export const InstrumentPriceAlertsLayoutAnimationTrigger = ({ ticker, priceAlertsCount }: { ticker: string; priceAlertsCount: number }) => (
  <LayoutAnimationTrigger key={ticker} enabled={useIsFocused()} trigger={priceAlertsCount} />
);
