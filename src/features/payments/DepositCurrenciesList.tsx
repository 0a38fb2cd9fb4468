/*
 * Offers the currencies as a row of tags, scrolled to the selected one, and reports the code of a
 * pressed tag. The selection belongs to the parent, so a press shows just when a new
 * selectedCurrency comes in.
 */
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { useColors } from '@/core/ui/theme';

type Props = { currencies: readonly string[]; selectedCurrency?: string; onChange: (code: string) => void };

/** In which currency to pay, where there is a choice. */
export function DepositCurrenciesList({ currencies, selectedCurrency, onChange }: Props) {
  const { text1, mainBackground } = useColors();
  // With one currency or none there is nothing to choose, so no space is taken up.
  if (currencies.length < 2) return null;
  return (
    <TagsHorizontalList
      tags={currencies.map((code) => ({
        id: code,
        props: {
          text: code,
          stroke: true,
          noPressFeedback: true,
          selectedBackgroundColor: text1,
          selectedTextColor: mainBackground,
          // Takes no props and gets the code from the closure, one component per tag.
          LeftContentComponent: () => <CurrencyAvatar currencyCode={code} size={24} round />,
        },
      }))}
      selectedTagId={selectedCurrency}
      onTagPress={({ id }) => onChange(id)}
      scrollToSelectedTag
      testID="deposit-currencies"
    />
  );
}
