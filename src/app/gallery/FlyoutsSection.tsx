/*
 * Offers a button for each kind of overlay: flyouts, alerts, action sheets, toasts and global
 * loaders. A nested table maps group and button name to a press action, and the render loop turns
 * it into rows of buttons. Some actions write to one shared answer, printed at the bottom, which
 * makes the outcome of a choice visible. Three flyouts are registered when the module loads and
 * opened later from the section.
 */
import { useState } from 'react';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { showAlert, showNoConnectionAlert } from '@/core/ui/components/alerts';
import { copyToClipboard } from '@/core/ui/components/copyToClipboard';
import { informationFlyout, legacyPresentationFlyout } from '@/core/ui/components/generalFlyouts';
import { type GlobalLoaderKind, startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { infoFlyout } from '@/core/ui/components/infoFlyout';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { shareText } from '@/core/ui/components/share';
import { showToast } from '@/core/ui/components/showToast';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import type { PressAction } from '@/core/ui/pressAction';

const SHARE = 'You own a part of the company. When it pays a dividend, you get your part of it, and it goes to your cash.';

/**
 * Registered at module level, so it happens once and not on each render; the ids of the three
 * flyouts registered here differ from each other.
 */
const longFlyout = registerFlyout({
  id: 'galleryLong',
  header: { getTitle: () => 'Everything you may want to know', getDescription: () => 'Updated today' },
  // Twelve copies of the paragraph, for a body much longer than that of the flyout below.
  content: () => (
    <CoreText.ContentLight paddingHorizontal={20} paddingBottom={40}>
      {`${SHARE}\n\n`.repeat(12)}
    </CoreText.ContentLight>
  ),
});

/**
 * Differs from the long one in its layout, which sets the position to the top, and in having a
 * title without a description.
 */
const topFlyout = registerFlyout({
  id: 'galleryTop',
  header: { getTitle: () => 'From the top' },
  content: () => (
    <CoreText.ContentLight paddingHorizontal={20} paddingBottom={10}>
      {SHARE}
    </CoreText.ContentLight>
  ),
  layout: { type: 'flyout', position: 'top' },
});

/**
 * Gets close from the flyout that hosts it. The note lives only in this component's state and goes
 * nowhere on Save, which just closes; the button is faded while the note is empty.
 */
function AlertForm({ close }: { close: () => void }) {
  const [note, setNote] = useState('');
  return (
    <CoreView paddingHorizontal={20} paddingTop={6}>
      <CoreInput.Outlined label="Note" value={note} onChange={setNote} autoFocus />
      <FlyoutActions primaryButton={{ text: 'Save', faded: !note, onPress: close }} />
    </CoreView>
  );
}
/**
 * The component itself is the content, so it can keep state through hooks. Its input takes focus
 * on mount, which brings up the keyboard on a phone, hence the request to avoid it.
 */
const formFlyout = registerFlyout({
  id: 'galleryForm',
  header: { getTitle: () => 'Price alert' },
  content: AlertForm,
  shouldAvoidKeyboard: true,
});

/**
 * Handed to the confirmation flyout as a component, not as an element, so it has to work without
 * props.
 */
const Picture = () => <Icon name="circular-check" size={96} color="positive" />;

/**
 * The id equals the title, so the id that onItemSelect delivers can be shown as the answer without
 * a lookup.
 */
const currencies = ['British pound', 'Euro', 'US dollar', 'Swiss franc', 'Polish zloty', 'Czech koruna', 'Swedish krona'].map((title) => ({
  id: title,
  title,
}));

export function FlyoutsSection() {
  // Both the line at the bottom and the currency that is selected when the list opens. 'Euro'
  // matches an item; after another action has written 'moved' or 'option 1', no currency has that
  // id.
  const [answer, setAnswer] = useState('Euro');
  // Returns a press handler for the given kind. Start and stop must name the same kind; the timer
  // isn't tied to the component, so the loader is still stopped after 1.5 seconds if the section
  // has been left by then.
  const load = (kind: GlobalLoaderKind) => () => {
    startGlobalLoader(kind);
    setTimeout(() => stopGlobalLoader(kind), 1500);
  };

  // The useOpen calls are hooks that run while this object is built, so an entry that uses one
  // can't be made conditional or moved into a handler. Entries with a plain arrow function call
  // open only when pressed and are free of that rule. Group titles and button names serve as React
  // keys.
  const groups: Record<string, Record<string, PressAction>> = {
    Flyouts: {
      Explanation: infoFlyout.useOpen(() => ({ title: 'What is a share?', text: SHARE })),
      'Long text': longFlyout.useOpen(),
      'From the top': topFlyout.useOpen(),
      Selection: selectableList.useOpen(
        () => ({
          title: 'Currency',
          items: currencies,
          initialSelectedItemId: answer,
          insertInitialSelectedItemAtTop: false,
          onItemSelect: setAnswer,
        }),
        { preferredAlignment: 'start' },
      ),
      // The comma expression stores the answer first and then closes; the second button closes and
      // leaves the answer as it was.
      Confirmation: () =>
        presentationFlyout.open({
          ImageComponent: Picture,
          title: 'Move to a new phone?',
          subtitle: 'You will be logged out here, and your orders stay as they are.',
          primaryButton: { text: 'Move', onPress: (close) => (setAnswer('moved'), close()) },
          secondaryButton: { text: 'Not now', onPress: (close) => close() },
        }),
      Form: formFlyout.useOpen(),
      'With a picture': () =>
        legacyPresentationFlyout.open({
          presentationViewProps: {
            headerImage: 'warningYellow',
            title: { type: 'text', text: 'This account closes' },
            description: { text: 'You can open another one at any time.', alignCenter: true },
            buttonProps: { text: 'OK', onPress: legacyPresentationFlyout.closeAll },
          },
        }),
      // The void operator discards what open returns, so the handler itself returns nothing.
      Information: () => void informationFlyout.open({ title: 'Interest on cash', message: SHARE, button: 'Got it', isButtonDocked: true }),
    },
    Alerts: {
      Error: () => showNoConnectionAlert(),
      'Two buttons': () =>
        showAlert({
          title: 'Delete this pie?',
          message: 'Its shares stay in your account.',
          buttons: [
            { text: 'Keep', style: 'cancel' },
            { text: 'Delete', style: 'destructive', onPress: () => setAnswer('deleted') },
          ],
        }),
      'Three buttons': () =>
        showAlert({
          title: 'Your order is still open',
          buttons: [{ text: 'See the order' }, { text: 'Cancel the order', style: 'destructive' }, { text: 'Close', style: 'cancel' }],
        }),
    },
    'Action sheets': {
      // The three index settings count positions in the options array from 0: 'Close it' is
      // destructive, 'Ask support' is disabled and 'Cancel' is the cancel button. Reordering the
      // options means changing these numbers too.
      Options: () =>
        openActionSheet({
          options: {
            title: 'Close your account?',
            message: 'This can’t be undone.',
            options: ['Close it', 'Download my data', 'Ask support', 'Cancel'],
            destructiveButtonIndex: 0,
            disabledButtonIndices: [2],
            cancelButtonIndex: 3,
          },
          // The index is the position in that array, so 'Download my data' gives 'option 1'.
          callback: (index) => setAnswer(`option ${index}`),
        }),
    },
    'Toasts and loaders': {
      Toast: () => showToast('Your price alert is set'),
      Copy: () => copyToClipboard('GB00ZELV0000001'),
      Share: () => shareText({ text: 'Have a look at this share', title: 'Share' }),
      'With mask': load('with-mask'),
      'Without mask': load('without-mask'),
    },
  };
  // Both loops keep the order in which the table is written.
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 20 }}>
      {Object.entries(groups).map(([title, actions]) => (
        <CoreView key={title} gap={10}>
          <CoreText.CaptionStrong>{title}</CoreText.CaptionStrong>
          <CoreView flexDirection="row" flexWrap="wrap" gap={10}>
            {Object.entries(actions).map(([name, action]) => (
              <CoreButton.SecondarySmall key={name} text={name} onPress={action} />
            ))}
          </CoreView>
        </CoreView>
      ))}
      <CoreText.DescriptionLight testID="answer">{answer}</CoreText.DescriptionLight>
    </CoreScrollView>
  );
}
