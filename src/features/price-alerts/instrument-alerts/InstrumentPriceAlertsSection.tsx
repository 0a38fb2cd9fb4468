import { useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useJoinQuotesRoom } from '@/core/socket/quotes';
import { EmptyArray } from '@/core/util/empty';
import type { InstrumentScreenParams } from '@/features/instrument-page/instrumentScreen';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal, MaxItemsPerInstrumentScreenSection } from '@/features/instruments/instrumentSections';
import { PriceAlertItemsContainer } from '../alert-list/PriceAlertItemsContainer';
import { useGetPriceAlertsForTicker } from '../priceAlertEndpoints';
import { InstrumentPriceAlertsLayoutAnimationTrigger } from './InstrumentPriceAlertsLayoutAnimationTrigger';
import { instrumentPriceAlertsScreen } from './instrumentPriceAlertsScreen';

type Props = { instrument: Instrument };

/** What the customer is told of this instrument's price. */
export const InstrumentPriceAlertsSection = (props: Props) => useIsAccountEligibleToTrade() && <Section {...props} />;

function Section({ instrument: { ticker } }: Props) {
  const translate = useTranslate();
  const instrumentSourceUI = useOptionalScreenProps<InstrumentScreenParams>()?.sourceUI ?? '';
  const priceAlerts = useGetPriceAlertsForTicker({ query: { instrumentCode: ticker } }).data ?? EmptyArray;
  const openAll = instrumentPriceAlertsScreen.useOpen({ ticker, instrumentSourceUI });
  useJoinQuotesRoom(ticker);
  const count = priceAlerts.length;
  return (
    <>
      <InstrumentPriceAlertsLayoutAnimationTrigger ticker={ticker} priceAlertsCount={count} />
      {count > 0 && (
        <InstrumentScreenSection
          sectionId="priceAlerts"
          title={translate(
            count === 1 ? 'instrument.section.price-alerts.title.singular' : 'instrument.section.price-alerts.title.plural',
            { count },
          )}
          onRightTextPress={count > MaxItemsPerInstrumentScreenSection ? () => void openAll.open() : undefined}
        >
          <PriceAlertItemsContainer
            priceAlerts={priceAlerts.slice(0, MaxItemsPerInstrumentScreenSection)}
            showIcon
            marginHorizontal={InstrumentScreenPaddingHorizontal}
          />
        </InstrumentScreenSection>
      )}
    </>
  );
}
