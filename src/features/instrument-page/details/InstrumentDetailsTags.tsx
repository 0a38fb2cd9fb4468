/*
 * Shows an instrument's name, ISIN, market and currency as a row of small tiles that scrolls
 * sideways. The tags are first built as a list of title, value and test id, where a value may be
 * false or missing; the rendering then skips those, so the conditions stay with the data and not
 * in the markup.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useExchangeForInstrument } from '@/features/instruments/exchangesSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { getMarketReadableName } from '@/features/instruments/marketNames';

/**
 * The margins go straight to the scroll view, so the row can be placed by whoever renders it.
 */
type Props = { instrument: Instrument; marginTop?: number; marginBottom?: number };

/** A press copies the value, for a search elsewhere. */
export function InstrumentDetailsTags({ instrument, ...margins }: Props) {
  const translate = useTranslate();
  const exchange = useExchangeForInstrument(instrument);
  const { description, fullName, isin, category, currency, tradable } = instrument;
  // An empty description falls back to the full name, since `||` passes over empty strings too.
  // The market is left out for crypto and while no exchange is found, and the currency for
  // instruments that can't be traded.
  const tags = [
    { title: translate('InstrumentInfo.fullName'), value: description || fullName, testID: 'instrument-details-full-name' },
    { title: translate('InstrumentInfo.ISIN'), value: isin, testID: 'instrument-details-isin' },
    {
      title: translate('label.market'),
      value: exchange && category !== 'CRYPTO' && getMarketReadableName(exchange, translate),
      testID: 'instrument-details-market',
    },
    { title: translate('UIControls.currencyNoColon'), value: tradable && currency, testID: 'instrument-details-currency' },
  ];
  // A press on a scroll arrow moves by a third of the visible width, 130 for a width of 390, so
  // that part of the earlier tags stays in view. The test id serves as the React key and must be
  // unique within the list.
  return (
    <CoreScrollView
      horizontal
      {...margins}
      contentContainerStyle={{ paddingHorizontal: 20, gap: 10 }}
      horizontalScrollArrowsProps={{ gradient: true, small: true, getScrollDistance: ({ viewportWidth }) => viewportWidth / 3 }}
    >
      {tags.map(
        ({ title, value, testID }) =>
          value && (
            <CoreView
              key={testID}
              testID={testID}
              backgroundColor="altBackground"
              borderRadius={10}
              paddingHorizontal={12}
              paddingVertical={8}
              onPress={() => copyToClipboard(value)}
            >
              <CoreText.TinyCaption lineHeight="compact" textTransform="uppercase">
                {title}
              </CoreText.TinyCaption>
              <CoreText.CaptionStrong plain color="text1" lineHeight="compact" textTransform="uppercase">
                {value}
              </CoreText.CaptionStrong>
            </CoreView>
          ),
      )}
    </CoreScrollView>
  );
}
