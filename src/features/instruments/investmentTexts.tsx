import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { useInstrument } from './instrumentsStore';

/** The ticker stands for what the catalogue lacks. */
export const EquityPortfolioInvestmentFullNameText = ({ ticker, ...props }: CoreTextProps & { ticker: string }) => (
  <CoreText.ContentTitle plain lineHeight="compact" numberOfLines={1} {...props}>
    {useInstrument(ticker)?.fullName ?? ticker}
  </CoreText.ContentTitle>
);

/** Never cut: the name gives way. */
export const EquityPortfolioInvestmentValueText = (props: CoreTextProps) => (
  <CoreText.ContentTitle plain monospacedDigits lineHeight="compact" numberOfLines={1} marginLeft={10} flexShrink={0} {...props} />
);
