import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { getPieActionOrderStatusColor } from '../pieActions';
import { PieActionOrderStatusSchema } from '../pieSchemas';

/** What each state of an order means. */
export function PieActionOrderStatusLegendFlyoutContent() {
  const translate = useTranslate();
  return (
    <FlyoutScrollView contentContainerStyle={{ paddingBottom: getFooterBottomOffset(useContainerSafeAreaInsets()) }}>
      {PieActionOrderStatusSchema.options.map((status) => (
        <ListItem.Master
          key={status}
          small
          title={translate(`pie.order-status.${status}`)}
          titleColor={getPieActionOrderStatusColor(status)}
          titleWeight={500}
          description={translate(`pie.order-status.${status}.description`)}
        />
      ))}
    </FlyoutScrollView>
  );
}
