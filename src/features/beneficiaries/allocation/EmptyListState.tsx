/*
 * Shows a centred title and description, which the allocation editor puts where the rows would be
 * as long as nobody is there to get a share.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

export function EmptyListState() {
  const translate = useTranslate();
  return (
    <CoreView gap={5} marginHorizontal={20} marginVertical={45}>
      <CoreText.DescriptionStrong textAlign="center" lineHeight="compact">
        {translate('beneficiaries.adjust-allocation.empty-list.title')}
      </CoreText.DescriptionStrong>
      <CoreText.FinePrint textAlign="center" color="text2">
        {translate('beneficiaries.adjust-allocation.empty-list.description')}
      </CoreText.FinePrint>
    </CoreView>
  );
}
