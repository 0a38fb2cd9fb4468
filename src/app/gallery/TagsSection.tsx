/*
 * Shows the tags in their variants, two horizontal tag lists and a set of progress bars. The
 * variants are read from the Tag object itself, so one added there appears here without an edit.
 * The two lists keep their selection in state, while the bars are drawn from fixed numbers.
 */
import { useState } from 'react';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAvatar } from '@/core/ui/CurrencyAvatar';
import { getLimitsDisplayedProgress, getLimitsProgressBarColor } from '@/core/ui/limitsProgress';
import { ProgressBar, StackedProgressBar } from '@/core/ui/ProgressBar';
import { Tag } from '@/core/ui/Tag';
import { type TagItem, TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { useColors } from '@/core/ui/theme';

const noop = () => {};
/**
 * Built once at module level. Made during a render, LeftContentComponent would be a new component
 * type each time, and React would mount the avatars afresh.
 */
const currencies: TagItem[] = ['GBP', 'EUR', 'USD', 'CHF', 'PLN', 'CZK'].map((id) => ({
  id,
  props: { text: id, stroke: true, LeftContentComponent: () => <CurrencyAvatar currencyCode={id} size={24} round /> },
}));
const periods: TagItem[] = ['1D', '1W', '1M', '3M', '1Y', 'Max'].map((id) => ({ id, props: { text: id } }));

export function TagsSection() {
  const colors = useColors();
  // Has to be an id from the currencies list, or no tag would start out selected.
  const [currency, setCurrency] = useState('CHF');
  const [period, setPeriod] = useState('1M');
  // Looping over Tag relies on each of its entries being a component that takes these props.
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 20, gap: 24 }}>
      {Object.entries(Tag).map(([name, NamedTag]) => (
        <CoreView key={name} flexDirection="row" flexWrap="wrap" gap={8} marginHorizontal={20}>
          <NamedTag text={name} onPress={noop} />
          <NamedTag text="Selected" selected onPress={noop} />
          <NamedTag text="Outline" stroke onPress={noop} />
          <NamedTag text="Both" stroke selected onPress={noop} />
          <NamedTag text="Busy" loading onPress={noop} />
          <NamedTag text="Filter" leftIcon="filter-selected-no" leftIconSize={18} onPress={noop} />
        </CoreView>
      ))}
      <TagsHorizontalList tags={currencies} selectedTagId={currency} onTagPress={({ id }) => setCurrency(id)} scrollToSelectedTag />
      <TagsHorizontalList tags={periods} TagComponent={Tag.Small} selectedTagId={period} onTagPress={({ id }) => setPeriod(id)} />
      <CoreView marginHorizontal={20} gap={16}>
        {[3, 640, 800, 1200].map((used) => {
          // Amounts run from almost nothing to 1200, beyond the limit of 1000. The bar and its
          // colour are both given this one result, so they cannot disagree.
          const progress = getLimitsDisplayedProgress(used, 1000);
          return (
            <CoreView key={used} gap={8}>
              <CoreText.Caption monospacedDigits>£{used} of £1,000</CoreText.Caption>
              <ProgressBar progress={progress} progressColor={getLimitsProgressBarColor(progress, colors)} />
            </CoreView>
          );
        })}
        <ProgressBar progress={40} thickness="thin" />
        <StackedProgressBar thickness="chonky" segments={[{ progress: 35 }, { progress: 25, color: colors.dusk }]} />
        <ProgressBar progress={62} thickness="chunky" />
      </CoreView>
    </CoreScrollView>
  );
}
