import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { getPieGoalStatusColor } from '../pieGoalStatus';

/** A goal that is reached explains itself. */
const explained = ['AHEAD', 'ON_TRACK', 'BEHIND'] as const;

export function PieGoalStatusInfoFlyoutContent() {
  const translate = useTranslate();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {explained.map((status) => (
        <ListItem.Master
          key={status}
          title={translate(`AutoInvest.portfolio.progress.${status}`)}
          titleColor={getPieGoalStatusColor(status)}
          description={translate(`AutoInvest.portfolio.progress.${status}.DESCRIPTION`)}
        />
      ))}
    </CoreView>
  );
}
