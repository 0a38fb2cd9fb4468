import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { readDayOrMoment } from '@/core/util/calendarDate';
import { useOnce } from '@/core/util/hooks';
import { useInstrumentCategoryBasedQuantityFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { getLockedQuantitiesEndpoint } from './useLockedQuantities';

/** The flyout has fetched what it shows. */
export function InstrumentLockedQuantitiesFlyoutContent({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const formatQuantity = useInstrumentCategoryBasedQuantityFormatter(useInstrument(ticker));
  const formatDate = useDateFormatter('1 Jan 1970');
  const useGetLockedQuantities = useOnce(getLockedQuantitiesEndpoint());
  const { data } = useGetLockedQuantities({ query: { ticker } });
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(insets)} gap={12}>
      {data?.map(({ reason, quantity, lockedUntil }, index) => {
        const until = readDayOrMoment(lockedUntil);
        const name = translate(`locked-quantities.${reason}`);
        return (
          <KeyValueItem.HorizontalV2
            key={index}
            keyText={until ? translate('locked-quantities.until', { reason: name, date: formatDate(until) }) : name}
            valueText={formatQuantity(quantity)}
          />
        );
      })}
    </CoreView>
  );
}
