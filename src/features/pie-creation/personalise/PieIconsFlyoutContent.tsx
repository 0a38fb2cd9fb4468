import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { repeat } from '@/core/ui/repeat';
import { PieIcon } from '@/features/pies/PieIcon';
import { PieIcons } from '@/features/pies/pieIcons';
import type { PieIconFlyoutParams } from './pieIconFlyout';

const SIZE = 50;
/** As many as a row may lack. */
const SPACERS = 15;

export function PieIconsFlyoutContent({ currentIcon, canHaveNone, onSelected, close }: FlyoutContentProps<PieIconFlyoutParams>) {
  const translate = useTranslate();
  return (
    <CoreView
      flexDirection="row"
      flexWrap="wrap"
      justifyContent="space-between"
      gap={4}
      paddingHorizontal={12}
      paddingTop={10}
      paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}
    >
      {[...(canHaveNone ? [undefined] : []), ...PieIcons].map((icon) => (
        <PieIcon
          key={icon ?? ''}
          icon={icon}
          size={SIZE}
          marginVertical={3}
          selected={icon === currentIcon}
          aria-label={translate([`create-pie.icon.${icon ?? 'none'}`])}
          onPress={() => {
            onSelected(icon);
            close();
          }}
        />
      ))}
      {repeat(SPACERS, <CoreView width={SIZE} />)}
    </CoreView>
  );
}
