import { memo } from 'react';
import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useTranslate } from '@/core/l10n/useTranslate';
import { SectionHeaderRow } from '@/core/ui/components/SectionHeaderRow';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { type PotAction, PotActionButtons, PotTile, usePortfolioPotItems } from '@/features/wallets/pots';
import { PortfolioTabSectionsTitleKeys } from './sections/portfolioSections';

export const EquityPortfolioCashSectionHeight = 196;
export const EquityPortfolioCashSectionButtons: readonly PotAction[] = ['deposit', 'move-cash', 'withdraw'];

const sourceUI = 'portfolio-cash-section';
const layout = { gap: 20, paddingBottom: 20 } as const;
const tiles = { flexDirection: 'row', gap: 15, paddingHorizontal: 20 } as const;

/** The account's pots, and what can be done with their money. */
export const EquityPortfolioCashSection = memo(function EquityPortfolioCashSection() {
  const { data, error, isLoadingWithFallbackData: isLoading, refresh } = usePortfolioPotItems({ sourceUI });
  if (error) return <Retry flex="unset" minHeight={EquityPortfolioCashSectionHeight} isLoading={isLoading} onRetry={refresh} />;
  return (
    <CoreView {...layout}>
      <CoreView {...tiles}>
        {data.map(({ type, onPress }) => (
          <PotTile key={type} type={type} variant="normal" onPress={onPress} isLoading={isLoading} />
        ))}
      </CoreView>
      <PotActionButtons buttons={EquityPortfolioCashSectionButtons} sourceUI={sourceUI} isLoading={isLoading} />
    </CoreView>
  );
});

const samples = { invest: 1000, spending: 1350 };

/** The same with made-up amounts, as a picture for those who don't have it yet. */
export function EquityPortfolioStaticCashSection({ transform }: Pick<CoreViewProps, 'transform'>) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  return (
    <CoreView
      pointerEvents="none"
      aria-hidden
      transform={transform}
      borderRadius={15}
      overflow="hidden"
      backgroundColor="mainBackground"
      boxShadow="1px 5px 10px rgba(0, 0, 0, 0.1)"
    >
      <SectionHeaderRow
        title={translate(PortfolioTabSectionsTitleKeys.cash) ?? ''}
        hasTopSeparator={false}
        isCollapsed={false}
        rightText={format(samples.invest + samples.spending)}
      />
      <CoreView {...layout}>
        <CoreView {...tiles}>
          <PotTile type="invest" variant="normal" value={samples.invest} />
          <PotTile type="spending" variant="normal" value={samples.spending} />
        </CoreView>
        <PotActionButtons buttons={EquityPortfolioCashSectionButtons} sourceUI={sourceUI} hideScrollArrows />
      </CoreView>
    </CoreView>
  );
}
