import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

type Props = { areFiltersActive: boolean; onResetFilters: () => Promise<void> };

/** Nothing has happened, or nothing matches. */
export function HistoryEmptyState({ areFiltersActive, onResetFilters }: Props) {
  const t = useTranslate();
  const [isResetting, setIsResetting] = useState(false);
  // It doesn't jump when what stands around it changes.
  const [height, setHeight] = useState(0);
  const reset = async () => {
    setIsResetting(true);
    try {
      await onResetFilters();
    } finally {
      setIsResetting(false);
    }
  };
  return (
    <CoreView
      {...(height > 0 ? { height } : { flex: 1 })}
      alignItems="center"
      justifyContent="center"
      gap={10}
      onLayout={({ nativeEvent: { layout } }) => setHeight((kept) => kept || layout.height)}
      testID="empty-state"
    >
      <CoreText.Master fontSize={17} weight={400} lineHeight={30} color="text1" textAlign="center">
        {t('ChartBaseViewParent.noData')}
      </CoreText.Master>
      {areFiltersActive && (
        <CoreButton.PrimarySmall text={t('history.filter.reset')} loading={isResetting} onPress={reset} testID="reset-filters" />
      )}
    </CoreView>
  );
}
