/*
 * Shows a fixed, translated explanation of view-only instruments under a flyout header. It keeps
 * no state: closing is left to the callback from its parent, and the bottom padding follows the
 * container's safe area insets.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { TavoHeader } from '@/core/ui/components/TavoHeader';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';

export function ViewOnlyInstrumentsInformationFlyoutContent({ close }: { close: () => void }) {
  const translate = useTranslate();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <TavoHeader variant="flyout" title={translate('search.view-only.title')} onClose={close} />
      <CoreText.ContentLight marginHorizontal={20} marginBottom={10}>
        {translate('search.view-only.description')}
      </CoreText.ContentLight>
    </CoreView>
  );
}
