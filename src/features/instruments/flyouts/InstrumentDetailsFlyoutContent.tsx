import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { useInstrument } from '../instrumentsStore';
import { getInstrumentTypeName } from '../instrumentTexts';
import { TradingHoursWidget } from '../TradingHoursWidget';

export function InstrumentDetailsFlyoutContent({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const instrument = useInstrument(ticker);
  if (!instrument) return null;
  const { shortName, isin, currency, type, category } = instrument;
  const facts = { name: instrument.fullName, ticker: shortName, isin, type: getInstrumentTypeName(type, translate, category), currency };
  return (
    <FlyoutScrollView contentContainerStyle={{ padding: 20, gap: 14 }}>
      {Object.entries(facts).map(([name, value]) =>
        value ? <KeyValueItem.HorizontalV2 key={name} keyText={translate(`instrument.details.${name}`)} valueText={value} /> : null,
      )}
      <TradingHoursWidget ticker={ticker} />
    </FlyoutScrollView>
  );
}
