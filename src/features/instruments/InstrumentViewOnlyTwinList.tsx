/*
 * Lists instruments under a heading, with a pressable row for each one whose record the store has.
 * A row looks its record up by itself and hands the trading type and the ticker to the caller,
 * which decides where a press leads.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingType } from '@/core/schemas/accountKinds';
import { TradingTypeLogo } from '@/core/ui/components/TradingTypeLogo';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { TwinInstrument } from './instrumentEndpoints';
import { useInstrument } from './instrumentsStore';

type OnPress = (tradingType: TradingType, ticker: string) => void;

/**
 * The heading stands even if `items` is empty or no record is known. The key joins ticker and
 * trading type, so the same ticker may occur once under each type.
 */
export const InstrumentViewOnlyTwinList = ({
  title,
  items,
  onPress,
}: {
  title: string;
  items: readonly TwinInstrument[];
  onPress: OnPress;
}) => (
  <CoreView gap={10}>
    <CoreText.ContentTitle role="heading">{title}</CoreText.ContentTitle>
    {items.map(({ ticker, tradingType }) => (
      <InstrumentViewOnlyTwinListItem key={`${ticker} ${tradingType}`} ticker={ticker} tradingType={tradingType} onPress={onPress} />
    ))}
  </CoreView>
);

function InstrumentViewOnlyTwinListItem({ ticker, tradingType, onPress }: TwinInstrument & { onPress: OnPress }) {
  const instrument = useInstrument(ticker);
  const translate = useTranslate();
  // The description needs the short name, so the row waits for the record. The return has to stay
  // below the hooks, which must run in the same order on every render.
  if (!instrument) return null;
  // For `UNKNOWN` no translation key is built and the description stays empty, but the row can
  // still be pressed.
  return (
    <CoreRow
      gap={12}
      padding={18}
      borderWidth={1}
      borderRadius={20}
      borderColor="stroke"
      hoverPressBaseColor="hover"
      onPress={() => onPress(tradingType, ticker)}
      testID={`view-only-twin-${tradingType}`}
    >
      <CoreView flex={1} gap={8} alignItems="flex-start">
        <TradingTypeLogo tradingType={tradingType} type="horizontal-small" />
        <CoreText.DescriptionLight lineHeight="compact" color="text2">
          {tradingType !== 'UNKNOWN' &&
            translate(`instrument.view-only.item.description.${tradingType}`, { instrument: instrument.shortName })}
        </CoreText.DescriptionLight>
      </CoreView>
      <Icon name="direction-direction-forward-thickness-default" size={14} color="icon" />
    </CoreRow>
  );
}
