import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import type { HistoryPredefinedPeriod } from '../historyRecords';
import type { DateFilterProps } from './historyFilterFlyouts';

/** The service has texts for some, and writes others out: "2025". */
export const getPeriodLabel = ({ label }: Pick<HistoryPredefinedPeriod, 'label'>, t: Translate): string => t([label]) ?? label;

export function DateFilterFlyoutContent({ periods, selected, onSelect, close }: FlyoutContentProps<DateFilterProps>) {
  const t = useTranslate();
  const select = (period?: HistoryPredefinedPeriod) => {
    onSelect(period);
    close();
  };
  return (
    <CoreView paddingBottom={20}>
      <ListItem.Master title={t('history.period.all')} selected={!selected} bottomSeparator onPress={() => select()} />
      {periods.map((period, index) => (
        <ListItem.Master
          key={period.label}
          title={getPeriodLabel(period, t)}
          selected={selected?.label === period.label}
          bottomSeparator={index < periods.length - 1}
          onPress={() => select(period)}
          testID={`period-${period.label}`}
        />
      ))}
    </CoreView>
  );
}
