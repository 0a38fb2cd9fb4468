/*
 * Stacks the given alerts in a rounded frame that clips its rows at the corners. Of three alerts,
 * the first two get a line below them and the last has none, since the frame closes it off.
 */
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import type { PriceAlert } from '../priceAlertSchemas';
import { PriceAlertItem } from './PriceAlertItem';

type Props = { priceAlerts: readonly PriceAlert[]; showIcon?: boolean; marginHorizontal?: CoreViewProps['marginHorizontal'] };

export function PriceAlertItemsContainer({ priceAlerts, showIcon, marginHorizontal }: Props) {
  return (
    <CoreView borderRadius={20} borderWidth={1} borderColor="stroke" overflow="hidden" marginHorizontal={marginHorizontal}>
      {priceAlerts.map((priceAlert, index) => (
        <PriceAlertItem key={priceAlert.id} {...{ priceAlert, showIcon }} hasBottomBorder={index < priceAlerts.length - 1} />
      ))}
    </CoreView>
  );
}
