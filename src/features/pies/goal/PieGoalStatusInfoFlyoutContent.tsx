import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { useColors } from '@/core/ui/theme';
import { getPieGoalStatusColor } from '../pieGoalStatus';

/** A goal that is reached explains itself. */
const explained = ['AHEAD', 'ON_TRACK', 'BEHIND'] as const;

export function PieGoalStatusInfoFlyoutContent() {
  const translate = useTranslate();
  const colors = useColors();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {explained.map((status) => (
        <ListItem.Master
          key={status}
          title={translate(`AutoInvest.portfolio.progress.${status}`)}
          titleColor={colors[getPieGoalStatusColor(status)]}
          description={translate(`AutoInvest.portfolio.progress.${status}.DESCRIPTION`)}
        />
      ))}
    </CoreView>
  );
}
