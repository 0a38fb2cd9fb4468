import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { useColors } from '@/core/ui/theme';
import { Dash } from '@/core/util/symbols';
import { useGetEtfFundamentalsEndpoint } from '../etfFundamentals';
import type { Instrument } from '../instrument';
import { InstrumentScreenSection } from '../InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal } from '../instrumentSections';
import { EtfHoldingTile } from './EtfAllocationTile';
import { etfAllocationsScreen } from './fundScreens';
import { extractEtfHoldingKey } from './holdings';

type Props = { instrument: Instrument };

const useFundamentals = ({ type, ticker }: Instrument) => useGetEtfFundamentalsEndpoint(type === 'ETF' ? { query: { ticker } } : null);

const PERIODS = ['oneYear', 'threeYear', 'fiveYear'] as const;

export function EtfAverageAnnualReturnSection({ instrument }: Props) {
  const translate = useTranslate();
  const { positive, negative, text2, stroke } = useColors();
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
        borderColor={stroke}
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
              valueColor={shown > 0 ? positive : shown < 0 ? negative : text2}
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
  const holdings = data?.holdings ?? [];
  if (holdings.length === 0) return null;
  return (
    <InstrumentScreenSection
      sectionId="assetAllocation"
      title={translate('instrument.asset-allocation.section.title')}
      onRightTextPress={() => void etfAllocationsScreen.open({ ticker: instrument.ticker })}
    >
      <CoreView marginHorizontal={InstrumentScreenPaddingHorizontal - 10} gap={5}>
        {holdings.slice(0, SHOWN_HOLDINGS).map((holding, index) => (
          <EtfHoldingTile key={extractEtfHoldingKey(holding, index)} holding={holding} />
        ))}
      </CoreView>
    </InstrumentScreenSection>
  );
}
