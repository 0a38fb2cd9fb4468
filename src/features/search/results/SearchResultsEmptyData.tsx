/*
 * Centres a single translated text in the space it is given, for when there are no results to
 * show; the caller picks the text by its key.
 */
import type { TextKey } from '@/core/l10n/textKey';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

export function SearchResultsEmptyData({ localizationKey }: { localizationKey: TextKey }) {
  const translate = useTranslate();
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" backgroundColor="mainBackground">
      <CoreText.ContentLight textAlign="center" marginBottom={20}>
        {translate(localizationKey)}
      </CoreText.ContentLight>
    </CoreView>
  );
}
