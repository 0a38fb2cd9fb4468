/*
 * Shows a panel with a list of forty rows over a line of text that prints the panel's state, as
 * last reported after a pan.
 */
import { useState } from 'react';
import { FlyoutFlatList } from '@/core/layout/flyouts/FlyoutScrollView';
import { InlineFlyout } from '@/core/layout/flyouts/InlineFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';

const rows = Array.from({ length: 40 }, (_, index) => ({ id: String(index), title: `Share ${index + 1}` }));

/**
 * Defined outside the section, so it stays the same component when the state changes and the list
 * isn't mounted anew.
 */
const Rows = () => (
  <FlyoutFlatList data={rows} keyExtractor={({ id }) => id} renderItem={({ item }) => <ListItem.Master {...item} topSeparator />} />
);

export function InlineFlyoutSection() {
  const [state, setState] = useState('collapsed');
  return (
    <CoreView flex={1}>
      <CoreText.ContentLight padding={20} testID="panel-state">
        {state}
      </CoreText.ContentLight>
      <InlineFlyout content={Rows} minHeight={200} expandedHeightTopOffset={15} onStateChangeAfterPanning={setState} />
    </CoreView>
  );
}
