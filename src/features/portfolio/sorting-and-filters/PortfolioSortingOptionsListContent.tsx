/*
 * Turns sorting options into selectable rows and hands the pressed one to the caller. It keeps no
 * selection of its own, so the mark moves only when a new selectedOption comes in.
 */
import { useTradingTypeSpecificTranslate } from '@/core/l10n/specificTranslate';
import { type PortfolioInvestmentsSorting, PortfolioInvestmentsSortingOptions } from '@/core/schemas/portfolioSettings';
import { ListItem } from '@/core/ui/ListItem';

type Props = {
  /**
   * Left out, it means all the options; an empty list gives no rows. The options serve as React
   * keys, so none may occur twice.
   */
  options?: readonly PortfolioInvestmentsSorting[];
  selectedOption: PortfolioInvestmentsSorting;
  onOptionPress: (option: PortfolioInvestmentsSorting) => void;
};

export function PortfolioSortingOptionsListContent({ options = PortfolioInvestmentsSortingOptions, selectedOption, onOptionPress }: Props) {
  const translate = useTradingTypeSpecificTranslate();
  return options.map((option, index) => (
    <ListItem.Master
      key={option}
      leftColumn
      bottomSeparator={index < options.length - 1}
      title={translate(`portfolio.sorting.${option}`) ?? ''}
      selected={option === selectedOption}
      onPress={() => onOptionPress(option)}
    />
  ));
}
