/*
 * Builds the compact rows of key figures, with the volatility above them where it is known. The
 * variants for companies and funds fetch their own data and hand it on as rows to
 * InstrumentKeyStats, which fetches the volatility itself. It joins both loading states, so the
 * rows appear together rather than one after the other. Funds take an extra step: each field
 * becomes a title key and a text that is translated, formatted or replaced by a dash.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { settings } from '@/core/util/buildSettings';
import { Dash } from '@/core/util/symbols';
import { type EtfFundamentals, useGetEtfFundamentalsEndpoint } from '@/features/instruments/etfFundamentals';
import type { Instrument } from '@/features/instruments/instrument';
import { useGetInstrumentVolatility } from '@/features/instruments/instrumentVolatility';
import { CompanyDetailsRowItem } from '../company/CompanyDetailsRowItem';
import { type CompanyDetailsRow, useGetCompanyKeyStats } from '../companyDetails';
import { formatNumericalRatioValue, getCurrencyForRatios } from './ratios';

type Props = { instrument: Instrument };

const toTextRow = (title: string, value: string): CompanyDetailsRow => ({ title, value: { type: 'text', value } });
/**
 * The titles serve as React keys while loading, so they have to differ from one another.
 */
const placeholders = ['1', '2', '3', '4'].map((title) => toTextRow(title, ''));

/** How much the price moves, and the figures by which people compare companies and funds. */
export function InstrumentKeyStats({
  instrument,
  keyStats,
  loading: isCallerLoading,
}: Props & { keyStats?: CompanyDetailsRow[] | null; loading: boolean }) {
  const translate = useTranslate();
  const { data: volatility, isLoadingWithNoData } = useGetInstrumentVolatility({ query: { ticker: instrument.ticker } });
  const isLoading = isLoadingWithNoData || isCallerLoading;
  // NO_DATA is a valid answer, not a level. As null it drops the volatility row once loading is
  // over.
  const level = volatility === 'NO_DATA' ? null : volatility;
  const explainVolatility = infoFlyout.useOpen(() => ({
    title: translate('ChartMenu.category.volatility'),
    text:
      translate('InstrumentVolatilityWarning.indicator.infoText', {
        volatileInstrumentWarningUrl: settings.priceVolatilityArticleUrl,
      }) ?? '',
    textAlign: 'center',
  }));
  // Only when both loads are over and neither a level nor a row has come is there nothing to show.
  // If just one of the two is missing, the other still appears.
  if (!level && !keyStats?.length && !isLoading) return null;
  return (
    <CoreView paddingHorizontal={15} paddingVertical={5}>
      {(level || isLoading) && (
        <CompanyDetailsRowItem
          variant="compact"
          row={toTextRow('ChartMenu.category.volatility', level ? (translate(`label.${level.toLowerCase()}`) ?? '') : '')}
          loading={isLoading}
          valueUnderline
          onValueAreaPress={explainVolatility}
        />
      )}
      {(isLoading ? placeholders : keyStats)?.map((row) => (
        <CompanyDetailsRowItem key={row.title} variant="compact" row={row} loading={isLoading} />
      ))}
    </CoreView>
  );
}

export function StockKeyStats({ instrument }: Props) {
  const { data, isLoadingWithNoData } = useGetCompanyKeyStats({ query: { ticker: instrument.ticker } });
  return <InstrumentKeyStats instrument={instrument} keyStats={data} loading={isLoadingWithNoData} />;
}

/**
 * The order here is the order of the rows. The second entry tells how to format a number; values
 * that arrive as strings never get to it.
 */
const figures = [
  ['expenseRatio', 'percent'],
  ['totalNetAssetValue', 'price'],
  ['dividendDistribution', 'text'],
  ['dividendYield', 'percent'],
] as const satisfies [keyof EtfFundamentals, string][];

/** The last words of the texts' keys, some of which begin with a capital. */
const distributions: Record<string, string> = {
  Annually: 'annual',
  Annual: 'annual',
  Monthly: 'monthly',
  'Ad-Hoc': 'ad-hoc',
  Accumulating: 'Accumulating',
  None: 'Accumulating',
  'Up to 4x per year': 'up-to-quarterly',
  'Semi-Anl': 'Semi-Annual',
  'Semi-Annual': 'Semi-Annual',
  'Semi-Annually': 'Semi-Annual',
  Quarterly: 'quarterly',
};

export function EtfKeyStatsContent({ instrument }: Props) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const { data, isLoadingWithNoData } = useGetEtfFundamentalsEndpoint({ query: { ticker: instrument.ticker } });
  const currency = getCurrencyForRatios(instrument.currency);
  const keyStats =
    data &&
    figures.map(([field, kind]) => {
      const title = `etf-fundamentals.key-stats.${field}`;
      const value = data[field];
      // Strings are looked up by the end of their key: 'Annually' leads to
      // etf-fundamentals.key-stats.dividendDistribution.annual. A word that the table lacks is
      // tried as it stands, and shown untranslated if there is no text for it.
      if (typeof value === 'string') {
        return toTextRow(title, value ? (translate(`${title}.${distributions[value] ?? value}`) ?? value) : Dash);
      }
      // Whatever is not a string ends here, null and undefined included. A text field then has
      // nothing to format and gets the dash.
      return toTextRow(title, kind === 'text' ? Dash : formatNumericalRatioValue(value, kind, currency, languageCode));
    });
  return <InstrumentKeyStats instrument={instrument} keyStats={keyStats} loading={isLoadingWithNoData} />;
}
