/*
 * Draws the two tags that narrow down the list of payments: one for cards, one for currencies.
 * Each opens a flyout whose choice goes straight to the setters received as props, so the filters
 * themselves live with the caller. Cards pass through the selectable list as string ids, which are
 * turned back into a filter on selection.
 */
import type { GestureResponderEvent } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Tag } from '@/core/ui/Tag';
import { useColors } from '@/core/ui/theme';
import { useFetchWalletsFromWebSocket } from '@/features/wallets/walletHooks';
import { formatLastFourDigits } from '../../card-picture/cardLook';
import type { Card } from '../../cardSchemas';
import { useGetCards } from '../../cardsEndpoints';
import { useGetCardTransactionsCurrencies } from '../../cardTransactionsEndpoints';
import { type CardFilter, type FiltersState } from './cardTransactionFilters';
import { changeCurrencyFilterFlyout } from './changeCurrencyFilterFlyout';

const ALL = 'ALL';
const SINGLE_USE = 'SINGLE_USE';

/**
 * The reverse of toFilter, and the two must change together. Card 42 becomes '42' here, and '42'
 * becomes a BY_ID filter with cardId 42 there.
 */
const getFilterId = (filter: CardFilter) =>
  filter.type === 'BY_ID' ? String(filter.cardId) : filter.type === 'BY_TYPE' ? filter.cardType : ALL;
/**
 * The two fixed words are tested first, because whatever is left is read as a number.
 */
const toFilter = (id: string): CardFilter =>
  id === ALL ? { type: 'ALL' } : id === SINGLE_USE ? { type: 'BY_TYPE', cardType: SINGLE_USE } : { type: 'BY_ID', cardId: Number(id) };

/** Which card, and which currency. */
export function CardTransactionsFilters({ cardFilter, currencyFilter, setCardFilter, setCurrencyFilter }: FiltersState) {
  const t = useTranslate();
  const { altBackground, highlightBrand } = useColors();
  const { data: cards } = useGetCards({});
  const { data: currencies } = useGetCardTransactionsCurrencies({});
  // Each currency has its balance beside it.
  useFetchWalletsFromWebSocket();
  const getTitle = ({ type, lastFour, status }: Card) => {
    const card = `${t(`cards.card-type.${type}`)} ${formatLastFourDigits(lastFour, 'short')}`;
    return status === 'TERMINATED' ? t('cards.transactions.closed-card', { card }) : card;
  };
  // Single-use cards aren't listed one by one; they share a single entry at the end.
  const own = (cards ?? []).filter(({ type }) => type !== SINGLE_USE);
  const selectedId = getFilterId(cardFilter);
  // The single-use entry appears if the filter left some cards out, say 2 of 3, or if it is the
  // current choice. The second condition keeps the selected entry in the list while the cards are
  // still unknown.
  const items = [
    { id: ALL, title: t('cards.transactions.all-cards') },
    ...own.map((card) => ({ id: String(card.id), title: getTitle(card) })),
    ...(own.length < (cards?.length ?? 0) || selectedId === SINGLE_USE
      ? [{ id: SINGLE_USE, title: t('cards.transactions.single-use-cards') }]
      : []),
  ];
  const chooseCard = selectableList.useOpen(() => ({
    title: t('cards.transactions.card-filter-flyout.title'),
    items,
    initialSelectedItemId: selectedId,
    insertInitialSelectedItemAtTop: false,
    // The list hands back the id of an item, which is a string even for a card.
    onItemSelect: (id: string) => setCardFilter(toFilter(id)),
  }));
  // Reads the currencies from the endpoint's own data, since the value captured by this render is
  // still undefined right after they have been fetched on a press.
  const currencyFlyout = changeCurrencyFilterFlyout.useOpen(() => ({
    currencyCodes: useGetCardTransactionsCurrencies.getData({})?.currencyCodes ?? [],
    selectedCurrencyCode: currencyFilter,
    onCurrencySelect: setCurrencyFilter,
  }));
  const chooseCurrency = async (event: GestureResponderEvent) => {
    // Not known yet isn't none.
    const known = currencies ? undefined : await useGetCardTransactionsCurrencies.execute({});
    // A failed request reports its error and opens no flyout. If the currencies were there
    // already, nothing was requested and this line lets the press through.
    if (known?.ok === false) return known.error.handle();
    return currencyFlyout.toggle(event);
  };
  // While the chosen card isn't among the items, for example before the cards have loaded, the
  // first tag reads as all cards.
  return (
    <CoreScrollView
      horizontal
      flexGrow={0}
      flexShrink={0}
      contentContainerStyle={{ gap: 10, paddingHorizontal: DefaultScrollViewPadding, paddingVertical: 10 }}
    >
      <Tag.LargeArrow
        text={items.find(({ id }) => id === selectedId)?.title ?? t('cards.transactions.all-cards')}
        backgroundColor={selectedId === ALL ? altBackground : highlightBrand}
        onPress={chooseCard}
        testID="card-filter"
      />
      <Tag.LargeArrow
        text={currencyFilter ?? t('cards.transactions.all-currencies')}
        backgroundColor={currencyFilter ? highlightBrand : altBackground}
        onPress={chooseCurrency}
        testID="currency-filter"
      />
    </CoreScrollView>
  );
}
