/*
 * Lists the orders of the feed as checkboxes, followed by a switch for news in the instrument's
 * section. Both write straight to the shared feed settings, from which the selected state is read
 * back, so nothing is kept here. The cashtag only goes into the test id: settings are read and
 * changed without it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { changeInstrumentFeedSettings, useInstrumentFeedSettings } from './instrumentFeedSettings';

/**
 * The literal types let the id be used as a filter and the title as a translation key without a
 * cast.
 */
const orders = [
  ['new', 'social.category.new'],
  ['top', 'social.category.top'],
  ['hot', 'social.category.hot'],
] as const;

export function InstrumentFeedFiltersFlyoutContent({ cashtag, close }: FlyoutContentProps<{ cashtag: string }>) {
  const translate = useTranslate();
  const { activeFilter, showNewsInSection } = useInstrumentFeedSettings();
  return (
    <CoreView testID={`instrument-feed-filters-${cashtag}`}>
      {orders.map(([id, title]) => (
        <ListItem.Master
          key={id}
          title={translate(title)}
          checkbox
          selected={activeFilter === id}
          bottomSeparator
          onPress={() => {
            // Choosing an order finishes the task and closes the flyout, whereas the news switch
            // below leaves it open.
            changeInstrumentFeedSettings({ activeFilter: id });
            close();
          }}
          testID={`order-${id}`}
        />
      ))}
      <ListItem.Master
        title={translate('social.instrument-feed.show-news')}
        switch
        selected={showNewsInSection}
        onPress={() => changeInstrumentFeedSettings({ showNewsInSection: !showNewsInSection })}
        testID="show-news"
      />
    </CoreView>
  );
}
