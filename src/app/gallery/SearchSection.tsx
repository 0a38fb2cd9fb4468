/*
 * Presents the search components in three switchable views: separate parts, a full question with a
 * searchable list, and a list ranked by a hook. All three draw on the same country items, which
 * are built from a fixed list of codes and the current translation. Each view holds its own query
 * and selection. Only the active view is mounted, so switching away discards what was typed or
 * chosen in it.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useMemo, useRef, useState } from 'react';
import { buildCountriesSelectableItems } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ExpandableSearchBar } from '@/core/ui/components/ExpandableSearchBar';
import { FilterIconButton } from '@/core/ui/components/FilterIconButton';
import { QuestionHeader } from '@/core/ui/components/QuestionHeader';
import { SearchBar, type SearchBarProps } from '@/core/ui/components/SearchBar';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { SearchSelectableList } from '@/core/ui/components/SearchSelectableList';
import { selectCountryScreen } from '@/core/ui/components/selectCountryScreen';
import { type SearchSelectableListItem, useSearchSelectableListItems } from '@/core/ui/components/useSearchSelectableListItems';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';

const codes =
  'AT AU BE BG BR CA CH CY CZ DE DK EE ES FI FR GB GR HR HU IE IN IT JP LT LU LV MT MX NL NO NZ PL PT RO SE SG SI SK UA US ZA'.split(' ');
/**
 * Turns the position in the list into a priority: AT gets 0, AU gets 1 and GB gets 15. Reordering
 * the codes therefore changes the priorities.
 */
const countries = Object.fromEntries(codes.map((code, priority) => [code, { priority }]));

function useCountries() {
  const translate = useTranslate();
  // Rebuilds the items only when the translate function changes, so typing in a search bar does
  // not produce a new array on every render.
  return useMemo(() => buildCountriesSelectableItems(countries, translate), [translate]);
}

/**
 * Gives each search bar its own query, so the samples that start with the same word can be edited
 * independently. The text prop is only the starting value; changing it later has no effect on a
 * mounted field.
 */
function Field({ text = '', ...props }: Partial<SearchBarProps> & { text?: string }) {
  const [query, setQuery] = useState(text);
  // The spread comes first so that the local query and setter win over any passed in through the
  // props.
  return <SearchBar {...props} query={query} onQueryChanged={setQuery} />;
}

const Filter = () => <FilterIconButton hasSelection={false} marginHorizontal={4} />;

function Parts() {
  const items = useCountries();
  const [query, setQuery] = useState('');
  // Stores the code, not the title; the row looks the title up among the items and shows none if
  // the code is not found.
  const [country, setCountry] = useState('IE');
  // Hands the screen the items, the current code and the setter. A choice made there comes back
  // through setCountry, which rerenders the row with the new title.
  const openCountries = selectCountryScreen.useOpen(() => ({
    countries: items,
    selectedCountryCode: country,
    onCountrySelect: setCountry,
  }));
  return (
    <CoreScrollView contentContainerStyle={{ gap: 12 }}>
      <CoreView paddingHorizontal={20} gap={12}>
        <Field />
        <Field text="Solar" />
        <Field text="Solar" isLoading />
        <Field text="Solar" editable={false} />
      </CoreView>
      <ExpandableSearchBar
        query={query}
        onQueryChanged={setQuery}
        RightSideComponent={Filter}
        rightSideComponentWidth={40}
        marginHorizontal={20}
        testID="expandable"
      />
      <ListItem.DownArrow title="Country" rightText={items.find(({ id }) => id === country)?.title} onPress={openCountries} />
      <QuestionHeader headerText="Where do you work?" subtitleText="A short question is large" />
      <QuestionHeader headerText="What do you expect of the next ten years, and of your investments?" />
      <SearchNoResults flex="unset" marginVertical={40} />
    </CoreScrollView>
  );
}

function Question() {
  const items = useCountries();
  // "Next" is faded as long as this is falsy, and a choice from the list removes the fading.
  const [selected, setSelected] = useState('');
  return (
    <SearchSelectableList
      headerText="Where do you live?"
      items={items}
      selectedItemId={selected}
      onSelect={setSelected}
      searchBarTestId="question-search"
      bottomActionsProps={{ primaryButton: { text: 'Next', faded: !selected, onPress: () => {} } }}
    />
  );
}

type Row = SearchSelectableListItem<{ id: string; title: string }>;
/**
 * Item rows are keyed by their country code. Any other row is keyed by its type alone, so keys
 * stay unique only while each such type occurs at most once in the list.
 */
const getKey = (row: Row) => (row.type === 'item' ? row.data.id : row.type);

/** The best match comes first, after the one that is chosen. */
function Ranked() {
  // Shared between the hook and the rendered list: the hook receives it as flatListRef, and it is
  // filled once the list mounts.
  const list = useRef<FlashListRef<Row>>(null);
  const [selected, setSelected] = useState('GB');
  // The hook owns the query and returns the rows to show for it. The list below leaves out the
  // first of them with slice(1), so a row's index on screen is one less than in listItems. Rows
  // that are not items are drawn as the no-results message. The selection is also passed as
  // extraData, since the list needs to know that rows depend on it.
  const { listItems, searchQuery, onSearchQueryChange } = useSearchSelectableListItems({
    items: useCountries(),
    selectedItemId: selected,
    flatListRef: list,
  });
  return (
    <>
      <CoreView paddingHorizontal={20}>
        <SearchBar query={searchQuery ?? ''} onQueryChanged={onSearchQueryChange} testID="ranked-search" />
      </CoreView>
      <CoreFlatList
        ref={list}
        data={listItems.slice(1)}
        keyExtractor={getKey}
        extraData={selected}
        renderItem={({ item }) =>
          item.type === 'item' ? (
            <ListItem.Master
              title={item.data.title}
              id={item.data.id}
              leftColumn
              selected={item.data.id === selected}
              onPress={setSelected}
            />
          ) : (
            <SearchNoResults marginTop={80} />
          )
        }
      />
    </>
  );
}

/**
 * The keys are both segment ids and labels, and the View type follows from them, so a new entry
 * needs no other change.
 */
const views = { Parts, Question, Ranked };
type View = keyof typeof views;

export function SearchSection() {
  const [view, setView] = useState<View>('Parts');
  // Each view is a different component type, so React unmounts the old one on a switch instead of
  // reusing its state.
  const Content = views[view];
  return (
    <>
      <CoreView padding={12}>
        <TavoSegmentedControl
          segments={Object.keys(views).map((id) => ({ id: id as View, value: id }))}
          selectedSegmentId={view}
          onValueChanged={setView}
        />
      </CoreView>
      <Content />
    </>
  );
}
