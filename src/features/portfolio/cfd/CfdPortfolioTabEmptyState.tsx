/*
 * Fills the tab with a picture, a title and a subtitle, with nothing to press.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { IndicesSmallImage } from '@/core/ui/images/investingImages';

/** For a CFD account that can't trade yet. */
export function CfdPortfolioTabEmptyState() {
  const translate = useTranslate();
  // flexGrow lets the content take the full height, so it is centred when short and can still
  // scroll when it is taller than the screen.
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', alignItems: 'center' }}>
      <PresentationView
        ImageComponent={IndicesSmallImage}
        title={translate('portfolio.empty-cfd.title')}
        subtitle={translate('portfolio.empty-cfd.description')}
      />
    </CoreScrollView>
  );
}
