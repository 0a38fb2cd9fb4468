/*
 * Lets the customer choose one of the card statements that the service offers, and opens it. The
 * outer view fetches the options and deals with failure, emptiness and loading; the inner one is
 * mounted only with options at hand, so its first index, 0, points at a real one. The selected
 * option decides whether the period rows are shown and whether their period goes into the file
 * name and the address.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { Tag } from '@/core/ui/Tag';
import { addMonths, getToday } from '@/core/util/calendarDate';
import { useGetCardStatementPredefinedOptions } from '../documentCentral';
import { PeriodRows, useFirstDay } from './PeriodRows';
import { openStatementAt } from './statements';

type Option = NonNullable<ReturnType<typeof useGetCardStatementPredefinedOptions.getData>>[number];

/** What a card has paid, in a period that the service offers or the customer chooses. */
export function CardStatementsTabView() {
  const { data, error, isLoading, refresh } = useGetCardStatementPredefinedOptions({});
  // An error hides the view only when there are no options yet; after a failed refresh the old
  // ones stay.
  if (error && !data) return <Retry onRetry={refresh} isLoading={isLoading} />;
  if (data?.length === 0) return <EmptyState textKey="documents.empty" />;
  return data ? <CardStatementsTabViewLoadedContent options={data} /> : <Loader />;
}

export function CardStatementsTabViewLoadedContent({ options }: { options: readonly Option[] }) {
  const t = useTranslate();
  const first = useFirstDay();
  const [selected, setSelected] = useState(0);
  // Runs once, at mount. It starts a month back, but not before the first day: on 2024-03-20, with
  // a first day of 2024-03-05, from is 2024-03-05 and not 2024-02-20. The dates compare as text
  // because the year comes first.
  const [period, setPeriod] = useState(() => {
    const [to, monthAgo] = [getToday(), addMonths(getToday(), -1)];
    return { from: monthAgo > first ? monthAgo : first, to };
  });
  const option = options[selected];
  // Without customDates the period is empty, so no dates are added to the address. On 2024-03-20 a
  // nameKey of "cards.last-month" then gives card-last-month-2024-03-20.pdf.
  const open = () =>
    option &&
    openStatementAt(option.url, {
      title: t('documents.categories.CARD_STATEMENTS'),
      fileName: `card-${option.customDates ? `${period.from}-to-${period.to}` : `${option.nameKey.split('.').at(-1)}-${getToday()}`}.pdf`,
      period: option.customDates ? period : {},
    });
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingTop: 10 }}
      bottomActionsProps={{ primaryButton: { text: t('documents.open'), onPress: open, testID: 'open-statement' } }}
    >
      <CoreView paddingHorizontal={20}>
        {options.map(({ nameKey }, index) => (
          <GenerationOptionTag
            key={nameKey}
            text={t([nameKey]) ?? nameKey}
            index={index}
            selected={index === selected}
            onSelect={setSelected}
          />
        ))}
      </CoreView>
      {option?.customDates && <PeriodRows period={period} onChange={setPeriod} />}
    </CoreScrollView>
  );
}

const OptionText = (props: CoreTextProps) => (
  <CoreText.Master {...props} fontSize={15} lineHeight={25} textAlign="center" numberOfLines={undefined} />
);

type OptionProps = { text: string; index: number; selected: boolean; onSelect: (index: number) => void };

const GenerationOptionTag = ({ text, index, selected, onSelect }: OptionProps) => (
  <Tag.Master
    text={text}
    TextComponent={OptionText}
    stroke
    height={80}
    borderRadius={20}
    marginBottom={10}
    selected={selected}
    onPress={() => onSelect(index)}
    testID={`card-statement-option-${index}`}
  />
);
