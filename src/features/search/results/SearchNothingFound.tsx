/*
 * Tells the customer that a query found nothing and offers a button that empties it. The query is
 * held both in the store and in the screen's parameters, so the button clears the two together.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { NoResultsImage } from '@/core/ui/images/outcomeImages';
import { useSearchQueryStore } from '../query/searchQueryStore';

/** Leads back to what can be looked through. */
export function SearchNothingFound({ query, text }: { query: string; text?: string }) {
  const translate = useTranslate();
  // Outside a screen there is no navigation, and the button clears the store alone.
  const navigation = useOptionalScreenProps()?.navigation;
  const browse = () => {
    // Read at the moment of the press, so this component doesn't subscribe to the store.
    useSearchQueryStore.getState().setQuery('');
    navigation?.setParams({ query: '' });
  };
  // A given `text` replaces the whole heading. Otherwise the query is put in without its outer
  // spaces, ` gold ` as `gold`.
  return (
    <CoreScrollView contentContainerStyle={{ alignItems: 'center', justifyContent: 'center', padding: 20 }} testID="search-no-results">
      <NoResultsImage />
      <CoreText.Heading plain role="heading" lineHeight="compact" textAlign="center" marginTop={30}>
        {text ?? translate('search.nothing-found', { query: query.trim() })}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" marginTop={10} marginBottom={20}>
        {translate('search.nothing-found.hint')}
      </CoreText.ContentLight>
      <CoreView>
        <CoreButton.SecondarySmall text={translate('UIControls.browse')} onPress={browse} />
      </CoreView>
    </CoreScrollView>
  );
}
