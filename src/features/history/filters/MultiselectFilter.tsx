import { type ReactNode, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import { BottomActions } from '@/core/ui/BottomActions';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreView } from '@/core/ui/CoreView';

type Props = {
  values: readonly string[];
  selected?: readonly string[];
  renderOption: (value: string, row: { selected: boolean; bottomSeparator: boolean; onPress: () => void; testID: string }) => ReactNode;
  /** Without any where nothing is chosen. */
  onConfirm: (values?: string[]) => void;
};

/** Any number of a filter's values. Nothing changes before it is confirmed. */
export function MultiselectFilter({ values, selected = [], renderOption, onConfirm }: Props) {
  const t = useTranslate();
  const [chosen, setChosen] = useState<readonly string[]>(selected);
  return (
    <>
      <FlyoutScrollView>
        {values.length === 0 && (
          <CoreView height={120}>
            <EmptyState />
          </CoreView>
        )}
        {values.map((value, index) => {
          const isChosen = chosen.includes(value);
          return renderOption(value, {
            selected: isChosen,
            bottomSeparator: index < values.length - 1,
            onPress: () => setChosen(isChosen ? chosen.filter((each) => each !== value) : [...chosen, value]),
            testID: `filter-${value}`,
          });
        })}
      </FlyoutScrollView>
      <BottomActions
        horizontal
        secondaryButton={{ text: t('history.filter.clear'), onPress: () => onConfirm(), testID: 'filter-clear' }}
        primaryButton={{
          text: t('history.filter.show'),
          onPress: () => onConfirm(chosen.length > 0 ? [...chosen] : undefined),
          testID: 'filter-show',
        }}
      />
    </>
  );
}
