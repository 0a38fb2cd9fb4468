import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';

export function EmptyState({ textKey = 'ChartBaseViewParent.noData' }: { textKey?: TextKey }) {
  const translate = useTranslate();
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" paddingHorizontal={20} testID="empty-state">
      <CoreText.Master fontSize={17} lineHeight={30} weight={400} color="text1" textAlign="center">
        {translate(textKey)}
      </CoreText.Master>
    </CoreView>
  );
}
