import { useMemo } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';
import { EtfAssetAllocationList, useEtfAssetAllocationHoldings } from '@/features/instruments/EtfAssetAllocationList';
import { useGetEtfFundamentalsEndpoint } from '@/features/instruments/etfFundamentals';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { etfAllocationsScreen } from './fundScreens';

type Props = { instrument: Instrument };

const useFundamentals = ({ type, ticker }: Instrument) => useGetEtfFundamentalsEndpoint(type === 'ETF' ? { query: { ticker } } : null);

const PERIODS = ['oneYear', 'threeYear', 'fiveYear'] as const;

export function EtfAverageAnnualReturnSection({ instrument }: Props) {
  const translate = useTranslate();
  const format = usePercentFormatter('const-precision', 2, 'exceptZero');
  const { data, isLoadingWithNoData } = useFundamentals(instrument);
  if (!isLoadingWithNoData && !data?.performance) return null;
  return (
    <InstrumentScreenSection sectionId="averageReturn" title={translate('instrument.annualized-performance.section.title')}>
      <CoreView
        marginHorizontal={InstrumentScreenPaddingHorizontal}
        paddingHorizontal={25}
        paddingVertical={15}
        borderWidth={1}
        borderColor="stroke"
        borderRadius={20}
      >
        {PERIODS.map((period) => {
          const value = data?.performance?.[period] ?? 0;
          const shown = Math.round(value * 100);
          return (
            <KeyValueItem.HorizontalV2
              key={period}
              variant="compact"
              loading={isLoadingWithNoData}
              keyText={translate(`instrument.annualized-performance.row.label.${period}`)}
              valueText={value ? format(value / 100) : Dash}
              valueColor={shown > 0 ? 'positive' : shown < 0 ? 'negative' : 'text2'}
            />
          );
        })}
      </CoreView>
    </InstrumentScreenSection>
  );
}

const SHOWN_HOLDINGS = 5;

/** What a fund is made of, the largest first. */
export function InstrumentEtfAssetAllocationSection({ instrument }: Props) {
  const translate = useTranslate();
  const { data } = useFundamentals(instrument);
  const holdings = useMemo(() => data?.holdings?.slice(0, SHOWN_HOLDINGS) ?? [], [data]);
  const items = useEtfAssetAllocationHoldings({ holdings, sourceUI: 'instrument-etf-fundamentals' });
  if (items.length === 0) return null;
  const othersCount = Math.max(data?.holdingsCount ?? 0, data?.holdings?.length ?? 0) - items.length;
  const rest = round(100 - items.reduce((sum, { allocationPercentage }) => sum + allocationPercentage, 0), 2);
  const others = {
    allocationPercentage: rest,
    content: (
      <CoreText.DescriptionLight>{translate('instrument.asset-allocation.others', { count: othersCount })}</CoreText.DescriptionLight>
    ),
  };
  return (
    <InstrumentScreenSection
      sectionId="assetAllocation"
      title={translate('instrument.asset-allocation.section.title')}
      onRightTextPress={() => void etfAllocationsScreen.open({ ticker: instrument.ticker })}
    >
      <EtfAssetAllocationList data={othersCount > 0 && rest > 0 ? [...items, others] : items} />
    </InstrumentScreenSection>
  );
}
