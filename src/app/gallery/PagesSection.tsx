/*
 * Previews whole page layouts, with one row of tags to pick the page and a second to pick the
 * state it is shown in. Both rows are built from a single table that maps a page name to its
 * allowed states and its component. The chosen name selects the table entry, and the chosen state
 * is handed to that component as a prop. The two selections must change together, since a state is
 * valid only for the pages that list it.
 */
import { useState } from 'react';
import { Avatar } from '@/core/ui/Avatar';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DetailPage } from '@/core/ui/pages/DetailPage';
import { FormPage } from '@/core/ui/pages/FormPage';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import { ReviewPage } from '@/core/ui/pages/ReviewPage';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';

const noop = () => {};
/**
 * Takes no props, so the state passed to it is ignored. The sample figures agree with each other:
 * 62.5 shares at £16.87 cost about £1,054.38, and adding the £98.12 gain gives £1,152.50, which is
 * 9.31% up.
 */
const Detail = () => (
  <DetailPage
    picture={<Avatar source={undefined} size={50} round fallbackString="Alder" />}
    name="Alder & Finch Foods"
    figure="£1,152.50"
    description="+£98.12 (+9.31%) since you bought it"
    bottomActionsProps={{
      primaryButton: { text: 'Buy', onPress: noop },
      secondaryButton: { text: 'Sell', onPress: noop },
      horizontal: true,
    }}
  >
    <CoreView>
      <GroupHeader title="Your investment" />
      <CoreView paddingHorizontal={20} gap={14}>
        <KeyValueItem.HorizontalV2 keyText="Shares" valueText="62.5" />
        <KeyValueItem.HorizontalV2 keyText="Average price" valueText="£16.87" />
      </CoreView>
    </CoreView>
  </DetailPage>
);

/**
 * Keeps the typed name locally, so it is lost when another page is picked and this one unmounts.
 * The message in missing is passed until a name has been typed, and becomes undefined after that.
 */
function Form() {
  const [name, setName] = useState('');
  return (
    <FormPage
      title="Who gets it?"
      description="The person who inherits your pension."
      missing={name ? undefined : 'Enter a name first.'}
      button={{ text: 'Save', onPress: noop }}
    >
      <CoreInput.Outlined label="Name" value={name} onChange={setName} />
    </FormPage>
  );
}

/**
 * Only "ready" shows the order before it is placed: it has no outcome and the button reads "Place
 * buy order". Any other state passes an outcome and turns the button into "OK". The cast to 'done'
 * satisfies the type checker alone; "pending" or "refused" still arrives unchanged at run time.
 * The amounts add up: 0.234 shares at £212.60 are about £49.75, and £0.25 of duty makes £50.00.
 */
const Review = ({ state }: { state: string }) => (
  <ReviewPage
    head={
      <CoreView alignItems="center" gap={10} padding={20}>
        <Avatar source={undefined} size={60} round fallbackString="Cadence" />
        <CoreText.ContentTitle>Cadence Robotics</CoreText.ContentTitle>
      </CoreView>
    }
    items={[
      { type: 'key-value', label: 'Order', value: 'Buy at market price' },
      { type: 'key-value', label: 'Value of the shares', value: '~£49.75' },
      { type: 'key-value', label: 'Shares', value: '~0.234' },
      { type: 'key-value', label: 'Stamp duty', value: '£0.25' },
    ]}
    total={{ label: 'You pay', value: '£50.00' }}
    description="The price moves until your order runs, so you may get a little more or less."
    button={{ text: state === 'ready' ? 'Place buy order' : 'OK', onPress: noop }}
    outcome={state === 'ready' ? undefined : { state: state as 'done', title: 'Bought', lines: ['0.234 shares', 'at £212.60, for £49.75'] }}
  />
);

/**
 * The keys double as tag labels, and the first state in each list is the one a page opens with, so
 * no list may be empty. A state added to a list appears as a tag without further changes.
 */
const pages = {
  Detail: { states: ['ready'], Page: Detail },
  Form: { states: ['ready'], Page: Form },
  Review: { states: ['ready', 'pending', 'partly', 'done', 'refused'], Page: Review },
  Result: {
    states: ['done', 'pending', 'refused'],
    Page: ({ state }: { state: string }) => (
      <ResultPage
        state={state as 'done'}
        title="Your order is in"
        description="We’ll tell you when it has run."
        button={{ text: 'OK', onPress: noop }}
      />
    ),
  },
};

/**
 * Uses one string as both id and label, so the id that comes back from a press can be used
 * directly as a table key or a state.
 */
const toTags = (names: readonly string[]) => names.map((id) => ({ id, props: { text: id } }));

/** What whole pages are made of. */
export function PagesSection() {
  const [name, setName] = useState<keyof typeof pages>('Detail');
  const { states, Page } = pages[name];
  // The initial value counts only on the first render; later page changes have to set the state
  // themselves.
  const [state, setState] = useState(states[0]!);
  return (
    <CoreView flex={1}>
      <TagsHorizontalList
        tags={toTags(Object.keys(pages))}
        selectedTagId={name}
        onTagPress={({ id }) => {
          setName(id as typeof name);
          // Reads the new page's entry by id because states still belongs to the old page during
          // this press. Without this reset, going from Review in "partly" to Result would pass a
          // state that Result does not list.
          setState(pages[id as typeof name].states[0]!);
        }}
      />
      <TagsHorizontalList tags={toTags(states)} selectedTagId={state} onTagPress={({ id }) => setState(id)} />
      <CoreView flex={1} marginTop={12}>
        <Page key={state} state={state} />
      </CoreView>
    </CoreView>
  );
}
