/*
 * Lets the customer narrow the calendar by impact and by currency. Both choices live in the store
 * that the list reads, so there is no local copy and no step to apply them. Each group of tags
 * works out the complete new choice on a press and hands it to its callback, which dispatches it.
 */
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { CalendarEventPriority } from '@/core/schemas/economicCalendar';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Tag } from '@/core/ui/Tag';
import { getEconomicCalendarEventPriorityMappedToString } from './calendarEventTexts';
import { economicCalendarEventsSlice, selectCalendarGlobal } from './economicCalendarEventsSlice';

const IMPACTS: readonly CalendarEventPriority[] = [1, 2, 3];
/**
 * Only these can be chosen. A stored currency that isn't among them is dropped at the next press,
 * since the new choice is picked from the options.
 */
const CURRENCIES = ['AUD', 'CAD', 'CHF', 'CNY', 'EUR', 'GBP', 'JPY', 'NOK', 'NZD', 'SEK', 'USD'];
const { setImpactFilters, setCurrencyFilters } = economicCalendarEventsSlice.actions.global;

/** A press changes the list behind it at once. */
export function EconomicCalendarFilters() {
  const translate = useTranslate();
  const { impactFilters, currencyFilters } = useReduxState(selectCalendarGlobal);
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())} gap={20}>
      <Options
        title={translate('ECalendar.impact')}
        options={IMPACTS}
        chosen={impactFilters}
        getText={(impact) => translate(`label.${getEconomicCalendarEventPriorityMappedToString(impact)}`) ?? ''}
        onChange={(impacts) => dispatch(setImpactFilters(impacts))}
      />
      <Options
        title={translate('ECalendar.currency')}
        options={CURRENCIES}
        chosen={currencyFilters}
        getText={(currency) => currency}
        onChange={(currencies) => dispatch(setCurrencyFilters(currencies))}
      />
    </CoreView>
  );
}

/**
 * One type parameter ties the options, the choice and the callbacks together, so impacts and
 * currencies can't be mixed.
 */
type OptionsProps<Option> = {
  title: string;
  options: readonly Option[];
  chosen: readonly Option[];
  getText: (option: Option) => string;
  onChange: (chosen: Option[]) => void;
};

/**
 * Keeps no state: what is ticked follows from `chosen` alone. Options are strings or numbers, so
 * they can serve as keys and be compared by value.
 */
function Options<Option extends string | number>({ title, options, chosen, getText, onChange }: OptionsProps<Option>) {
  return (
    <CoreView paddingHorizontal={20} gap={10}>
      <GroupHeader compact disableLeftTitleSpacing size="small" title={title} />
      <CoreView flexDirection="row" flexWrap="wrap" gap={10}>
        {options.map((option) => {
          const selected = chosen.includes(option);
          // A press flips one option and keeps the others: an option stays if being chosen differs
          // from being pressed. With [1, 3] chosen, pressing 3 gives [1] and pressing 2 gives [1,
          // 2, 3]. The result is a new array in the order of the options.
          return (
            <Tag.Large
              key={option}
              text={getText(option)}
              selected={selected}
              leftIcon={selected ? 'tick' : undefined}
              onPress={() => onChange(options.filter((other) => chosen.includes(other) !== (other === option)))}
            />
          );
        })}
      </CoreView>
    </CoreView>
  );
}
