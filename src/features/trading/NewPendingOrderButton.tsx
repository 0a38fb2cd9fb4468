import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import type { ColorName } from '@/core/ui/palettes';
import { NewPendingOrderIcon } from './pending-orders/NewPendingOrderIcon';

type Props = Pick<CoreViewProps, 'onPress' | 'aria-label' | 'borderRadius'> & {
  size: number;
  containerSize: number;
  backgroundColorName?: ColorName;
  mainColorName: ColorName;
  circleColorName: ColorName;
  plusColorName: ColorName;
};

export function NewPendingOrderButton({
  size,
  containerSize,
  backgroundColorName,
  borderRadius = containerSize / 2,
  mainColorName,
  circleColorName,
  plusColorName,
  ...props
}: Props) {
  return (
    <CoreView
      role="button"
      {...props}
      width={containerSize}
      height={containerSize}
      alignItems="center"
      justifyContent="center"
      borderRadius={borderRadius}
      backgroundColor={backgroundColorName}
      testID="new-pending-order-button"
    >
      <NewPendingOrderIcon size={size} {...{ mainColorName, circleColorName, plusColorName }} />
    </CoreView>
  );
}
