import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { openUrlInBrowser } from '@/core/util/openUrl';

/** Below a page whose links may lead to what a browser's frame doesn't show, as a PDF file. */
export function OpenInTabButton({ url }: { url: string }) {
  const translate = useTranslate();
  return <CoreButton.SecondarySmall marginVertical={10} text={translate('documents.open-in-tab')} onPress={() => openUrlInBrowser(url)} />;
}
