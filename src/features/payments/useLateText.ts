import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsTopmostLayer } from '@/core/layout/LayerHost';
import { useDebouncedLoader } from '@/core/util/hooks';
import { Time } from '@/core/util/time';

/** What is checked before any money is sent is known by then. */
const USUAL = 5 * Time.SECOND;

/** For the line above a button that is busy for longer. */
export function useLateText(isBusy: boolean): string | undefined {
  const translate = useTranslate();
  // Whoever is asked something takes their time.
  const isWaiting = useIsTopmostLayer();
  return useDebouncedLoader(isBusy && isWaiting, USUAL) ? translate('payments.waiting') : undefined;
}
