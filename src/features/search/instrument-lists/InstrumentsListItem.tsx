/*
 * Draws one instrument as a row: avatar, names, price, deviation in percent and, where given, a
 * yearly yield. The row finds the instrument in its store by ticker, so callers pass the ticker
 * and, if they like, their own texts. The quote is read in a component of its own, which splits
 * the formatted price to draw its last digits smaller. Numbers appear for tradable instruments
 * alone.
 */
import { memo } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useDealerSpecificTranslate } from '@/core/l10n/specificTranslate';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { DeviationPercentText, DeviationPercentTextSkeleton } from '@/features/instruments/DeviationText';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { InstrumentDeviationPercentText } from '@/features/instruments/InstrumentDeviationPercentText';
import { extractInstrumentInsignificantDigits, getInstrumentIsTradable } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';

export type InstrumentsListRow = {
  ticker: string;
  /** In place of the instrument's names. */
  title?: string;
  /**
   * An empty string counts as given and leaves the line blank; undefined brings back the
   * instrument's short name.
   */
  subtitle?: string;
  /** What it yields in a year, as a fraction. */
  value?: number;
};

type Props = Pick<CoreViewProps, 'marginTop' | 'paddingTop' | 'paddingBottom'> & {
  /**
   * The memo compares this by identity: a new object with the same ticker draws the row again.
   */
  item: InstrumentsListRow;
  /**
   * Without it the row is disabled, even if onLongPress is given.
   */
  onPress?: (ticker: string) => unknown;
  onLongPress?: (ticker: string) => unknown;
};

/** @public */
export const InstrumentsListItemHeight = 80;
const NAME = { fontSize: 17, weight: 500 } as const;

export const InstrumentsListItem = memo(function InstrumentsListItem({
  item: { ticker, title, subtitle, value },
  onPress,
  onLongPress,
  ...box
}: Props) {
  const instrument = useInstrument(ticker);
  const isTradable = instrument !== undefined && getInstrumentIsTradable(instrument);
  // Paddings of 15 above and below the 50 of avatar and text make 80, which is
  // InstrumentsListItemHeight; change them together. An unknown ticker leaves out the texts but
  // keeps the height, so rows do not jump once the instrument is there.
  return (
    <CoreRow
      paddingVertical={15}
      paddingHorizontal={DefaultScrollViewPadding}
      backgroundColor="mainBackground"
      hoverPressBaseColor="hover"
      {...box}
      disabled={!onPress}
      onPress={onPress && (() => onPress(ticker))}
      onLongPress={onLongPress && (() => onLongPress(ticker))}
      testID={`instruments-list-item-${ticker}`}
    >
      <InstrumentAvatarWithMarketStatus ticker={ticker} size={50} />
      <CoreView flex={1} marginLeft={10} minHeight={50} justifyContent="center">
        {instrument && (
          <>
            <CoreRow gap={5} minHeight={26}>
              <CoreText.Master plain flex={1} {...NAME} lineHeight={26} color="text1" numberOfLines={1}>
                {title ?? instrument.fullName}
              </CoreText.Master>
              {isTradable && <Price instrument={instrument} />}
            </CoreRow>
            <CoreRow gap={10}>
              <CoreText.Caption plain flex={1} numberOfLines={1} adjustsFontSizeToFit>
                {subtitle ?? instrument.shortName}
              </CoreText.Caption>
              {isTradable && value !== undefined && <Yield value={value} />}
              {isTradable && (
                <CoreView minWidth={value === undefined ? undefined : 60} alignItems="flex-end">
                  <InstrumentDeviationPercentText
                    instrument={instrument}
                    DeviationPercentTextComponent={DeviationPercentText.CaptionStrong}
                    SkeletonComponent={DeviationPercentTextSkeleton.CaptionStrong}
                  />
                </CoreView>
              )}
            </CoreRow>
          </>
        )}
      </CoreView>
    </CoreRow>
  );
});

/** Apart from its row, so that a quote draws nothing else. */
function Price({ instrument }: { instrument: Instrument }) {
  // Both hooks come before the return, as hooks must. Without a quote the price is left out while
  // the name stays.
  const price = useInstrumentPrice(instrument.ticker);
  const format = useInstrumentPriceFormatter(instrument);
  if (price === undefined) return null;
  const [head, small, tail] = splitPrice(format(price), extractInstrumentInsignificantDigits(instrument));
  return (
    <CoreText.Master {...NAME} lineHeight={26} color="text1" monospacedDigits testID={`instruments-list-price-${instrument.ticker}`}>
      {head}
      {small && (
        <CoreText.Master fontSize={13} weight={500} lineHeight="inherited" color="text2">
          {small}
        </CoreText.Master>
      )}
      {tail}
    </CoreText.Master>
  );
}

/** The last digits apart. A currency may follow them. */
export function splitPrice(text: string, digits: number): [head: string, small: string, tail: string] {
  // The pattern finds what follows the last digit, so that the small digits are counted back from
  // there and not from the end of the text. For '12.345 USD' and 1 digit, 4 characters follow, end
  // is 6, and the parts are '12.34', '5' and ' USD'. With 0 digits the middle part is empty.
  const end = text.length - (/\D*$/.exec(text)?.[0].length ?? 0);
  return [text.slice(0, end - digits), text.slice(end - digits, end), text.slice(end)];
}

/**
 * The fraction goes to the percent formatter unscaled, so callers must not multiply it by 100
 * first. A yield of 0 is drawn too, since the row leaves out undefined alone.
 */
function Yield({ value }: { value: number }) {
  const translate = useDealerSpecificTranslate();
  const format = usePercentFormatter('const-precision', 2, 'never');
  return (
    <CoreText.CaptionStrong color="brand" numberOfLines={1} adjustsFontSizeToFit monospacedDigits>
      {translate('label.apy')} {format(value)}
    </CoreText.CaptionStrong>
  );
}
