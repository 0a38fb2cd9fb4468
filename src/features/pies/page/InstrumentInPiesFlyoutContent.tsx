import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { useInstrumentQuantityWithUnitsFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { pieScreen } from '../pieScreen';
import { useAllPiesSorted } from '../pieStore';

export function InstrumentInPiesFlyoutContent({ ticker, close }: FlyoutContentProps<{ ticker: string }>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const format = useInstrumentQuantityWithUnitsFormatter(useInstrument(ticker));
  const held = useAllPiesSorted().flatMap(({ id, settings, instruments }) => {
    const quantity = instruments.find((slice) => slice.ticker === ticker)?.ownedQuantity;
    return quantity ? { id, name: settings.name, quantity } : [];
  });
  return (
    <CoreView paddingBottom={getFooterBottomOffset(insets)}>
      <CoreText.ContentLight color="text2" paddingHorizontal={20} marginBottom={5}>
        {/* Its pie may be selling it at this moment. */}
        {translate(held.length > 0 ? 'alert.cannotClosePiePosition' : 'pies.with-instrument.none')}
      </CoreText.ContentLight>
      {held.map(({ id, name, quantity }, index) => (
        <ListItem.RightArrow
          key={id}
          title={name}
          description={format(quantity)}
          bottomSeparator={index < held.length - 1}
          onPress={() => {
            close();
            return pieScreen.open({ pieId: id, sourceUI: 'instrument-in-pies' }, { strategy: 'modal' });
          }}
        />
      ))}
    </CoreView>
  );
}
