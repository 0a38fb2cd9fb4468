import { type ComponentType, memo } from 'react';
import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import type { PortfolioSection } from '@/core/schemas/portfolioSettings';
import { SectionHeaderRow } from '@/core/ui/components/SectionHeaderRow';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { IsaTaxYearAllowanceProgressBar } from '@/features/tax/IsaAllowance';
import { useEquityFundsReservedForOrders, useEquityPortfolioValue } from '@/store/account/cash';
import { isTradingTypeCfd, useAccountTradingType } from '@/store/customer/customer';
import { useCashWidgetOnPress, useEquityTotalCash } from '../cashWidgetHooks';
import { CfdPositionsTotalStats } from '../cfd/CfdPositionsTotalStats';
import { useShouldDisplayPortfolioPots } from '../invest/equityItems';
import { usePortfolioAnalysisSectionHeaderRightText } from './portfolioAnalysisSection';
import { PortfolioTabSectionsTitleKeys, useIsPortfolioSectionCollapsed, usePortfolioSectionsStore } from './portfolioSections';

type TextProps = CoreTextProps & { amount?: number };

/** The account's figures, each in a text of its own: a price draws nothing else. */
function AmountText({ amount, ...props }: TextProps) {
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  if (amount === undefined) return null;
  return (
    <CoreText.ContentTitle {...props} plain color={amount < 0 ? 'negative' : 'text1'}>
      {format(amount)}
    </CoreText.ContentTitle>
  );
}

const PortfolioValueText = (props: TextProps) => (
  <AmountText {...props} amount={useEquityPortfolioValue()} testID="portfolio-sum-investments" />
);
const CashText = (props: TextProps) => <AmountText {...props} amount={useEquityTotalCash()} testID="portfolio-sum-cash" />;
function ReservedText(props: TextProps) {
  const reserved = useEquityFundsReservedForOrders();
  return (
    !isTradingTypeCfd(useAccountTradingType()) && !!reserved && <AmountText {...props} amount={reserved} testID="portfolio-sum-orders" />
  );
}
function AnalysisText(props: TextProps) {
  const text = usePortfolioAnalysisSectionHeaderRightText();
  return (
    text && (
      <CoreText.DescriptionLight {...props} color="text2">
        {text}
      </CoreText.DescriptionLight>
    )
  );
}

const rightTexts: Partial<Record<PortfolioSection, ComponentType<TextProps>>> = {
  investments: PortfolioValueText,
  cash: CashText,
  pendingOrders: ReservedText,
  portfolioAnalysis: AnalysisText,
};

type Props = { type: PortfolioSection; hasTopSeparator: boolean };

/** Opens a section of the portfolio with what it comes to, and folds it away. */
export const PortfolioTabSectionHeader = memo(function PortfolioTabSectionHeader({ type, hasTopSeparator }: Props) {
  const translate = useTradingTypeSpecificTranslate();
  const isCollapsed = useIsPortfolioSectionCollapsed(type);
  const hasPots = useShouldDisplayPortfolioPots();
  const openCash = useCashWidgetOnPress('portfolio-cash-section');
  const hasBody = type !== 'cash' || hasPots;
  const RightText = rightTexts[type];
  return (
    <SectionHeaderRow
      title={translate(PortfolioTabSectionsTitleKeys[type]) ?? ''}
      hasTopSeparator={hasTopSeparator}
      isCollapsed={hasBody ? isCollapsed : undefined}
      onPress={hasBody ? () => usePortfolioSectionsStore.getState().setCollapsibleSection(type, !isCollapsed) : openCash}
      {...(RightText && { rightText: '', RightTextComponent: RightText })}
    >
      {type === 'cfdPositions' && <CfdPositionsTotalStats marginBottom={isCollapsed ? 15 : 5} sourceUI="portfolio-total-stats" />}
      {type === 'isaAllowance' && <IsaTaxYearAllowanceProgressBar marginHorizontal={20} marginBottom={isCollapsed ? 20 : 10} />}
    </SectionHeaderRow>
  );
});
