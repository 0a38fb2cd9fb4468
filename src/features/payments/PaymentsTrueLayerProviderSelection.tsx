import { useCallback, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Avatar } from '@/core/ui/Avatar';
import { Missing } from '@/core/ui/components/Missing';
import { QuestionHeader } from '@/core/ui/components/QuestionHeader';
import { SearchBar } from '@/core/ui/components/SearchBar';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { useSearchableList } from '@/core/ui/components/useSearchableList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { getTrueLayerProviderAssetUrl } from './instant-banking/getTrueLayerProviderAssetUrl';
import { type TrueLayerProvider, useGetTrueLayerProviders } from './trueLayerEndpoints';

const toItem = ({ id, displayName }: TrueLayerProvider) => ({ id, title: displayName });
/** The heading and the search field. */
const STICKY = [2];

/** Picks the customer's bank. */
export function PaymentsTrueLayerProviderSelection({
  isLoading,
  onConnect,
}: {
  isLoading: boolean;
  onConnect: (provider: TrueLayerProvider) => void;
}) {
  const translate = useTranslate();
  const providers = useGetTrueLayerProviders({}, { select: toItems });
  const { searchResult, searchQuery, onSearchQueryChange } = useSearchableList(providers.data ?? none);
  const [chosenId, setChosenId] = useState<string>();
  if (!providers.data) return <Missing of={[providers]} />;
  return (
    <CoreScrollView stickyHeaderIndices={STICKY}>
      <QuestionHeader headerText={translate('InstantBanking.choose-bank')} />
      <CoreView backgroundColor="mainBackground" paddingHorizontal={DefaultScrollViewPadding} paddingBottom={10}>
        <SearchBar
          takesKeys
          query={searchQuery}
          onQueryChanged={onSearchQueryChange}
          foundCount={searchResult.length}
          testID="bank-search"
        />
      </CoreView>
      {searchResult.length === 0 && <SearchNoResults flex="unset" />}
      {searchResult.map(({ id, title }, index) => (
        <ProviderRow
          key={id}
          id={id}
          title={title}
          hasSeparator={index < searchResult.length - 1}
          isLoading={isLoading && id === chosenId}
          isFaded={isLoading && id !== chosenId}
          onPress={() => {
            if (isLoading) return;
            setChosenId(id);
            onConnect({ id, displayName: title });
          }}
        />
      ))}
    </CoreScrollView>
  );
}

const none: ReturnType<typeof toItem>[] = [];
const toItems = (providers: readonly TrueLayerProvider[]) => providers.map(toItem);

type RowProps = { id: string; title: string; hasSeparator: boolean; isLoading: boolean; isFaded: boolean; onPress: () => void };

function ProviderRow({ id, title, hasSeparator, isLoading, isFaded, onPress }: RowProps) {
  const Picture = useCallback(
    () => <Avatar source={getTrueLayerProviderAssetUrl({ providerId: id, asset: { type: 'icon' } })} fallbackString={title} size={40} />,
    [id, title],
  );
  return (
    <ListItem.RightArrow
      title={title}
      LeftColumnContentComponent={Picture}
      bottomSeparator={hasSeparator}
      loading={isLoading}
      faded={isFaded}
      onPress={onPress}
      testID={`bank-${id}`}
    />
  );
}
