/*
 * Turns currency codes into a row of tags, either to choose from or only to read. One flag governs
 * look, selection and pressing together, so the read-only form ignores the selected currency and
 * the callback.
 */
import { useMemo } from 'react';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';

type Props = {
  currencies: readonly string[];
  /** Without it they only say something. */
  canSelectCurrency: boolean;
  selectedCurrency?: string;
  onCurrencySelect?: (code: string) => void;
  getTagText: (code: string) => string;
  marginTop?: number;
  marginBottom?: number;
};

export function InterestOnCashCurrenciesList(props: Props) {
  const { currencies, canSelectCurrency, selectedCurrency, onCurrencySelect, getTagText, ...margins } = props;
  // Callers should pass a stable getTagText. A new function on each render rebuilds the tags, and
  // with them each LeftContentComponent, which React then treats as a new component type and
  // mounts afresh.
  const tags = useMemo(
    () =>
      currencies.map((code) => ({
        id: code,
        props: {
          text: getTagText(code),
          // What can't be pressed doesn't look like a button.
          ...(canSelectCurrency ? { stroke: true } : { backgroundColor: 'transparent' as const }),
          LeftContentComponent: () => <CurrencyAvatar currencyCode={code} size={24} round />,
        },
      })),
    [currencies, canSelectCurrency, getTagText],
  );
  // A single currency leaves nothing to choose, but is still worth showing in the read-only form.
  if (currencies.length === 0 || (canSelectCurrency && currencies.length === 1)) return null;
  return (
    <CoreView {...margins}>
      <TagsHorizontalList
        tags={tags}
        selectedTagId={canSelectCurrency ? selectedCurrency : undefined}
        onTagPress={canSelectCurrency ? ({ id }) => onCurrencySelect?.(id) : undefined}
        marginBetweenTags={10}
        testID="interest-on-cash-currencies-list"
      />
    </CoreView>
  );
}
