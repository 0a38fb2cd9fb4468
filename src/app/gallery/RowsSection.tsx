/*
 * Collects list rows, cards, check boxes and switches in their main variants, so they can be seen
 * and pressed side by side. Three pieces of local state drive the controls that react: a shared
 * on/off flag, the chosen currency and the state of the consent box. Since several rows share the
 * flag, pressing one moves the others with it. The remaining rows get a handler that does nothing.
 */
import { useState } from 'react';
import { CoreButton } from '@/core/ui/CoreButton';
import { type CheckBoxState, CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreSwitch } from '@/core/ui/CoreSwitch';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { ListItem } from '@/core/ui/ListItem';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { useColors } from '@/core/ui/theme';

const noop = () => {};
/**
 * Each object is spread straight into a row, so its keys must be prop names of that row. Only the
 * first has a description, which shows rows with and without one in the same list.
 */
const currencies = [
  { id: 'GBP', title: 'British pound', description: 'Your account’s own currency' },
  { id: 'EUR', title: 'Euro' },
  { id: 'USD', title: 'US dollar' },
];

export function RowsSection() {
  // Needed just for the inverted switch, which takes its track and thumb colours as values, while
  // other props here name a colour by a string such as "stroke".
  const colors = useColors();
  // Starts at an id from the list above, so one row is selected from the outset. The setter is
  // passed directly as the rows' onPress, and the comparison with item.id works because the row
  // hands back its id.
  const [currency, setCurrency] = useState('GBP');
  // Shared by the dividend row, the small switch row, the price alerts, the terms row and the
  // three switches. The small switch row shows the negated value, so it is off while the others
  // are on.
  const [isOn, setIsOn] = useState(true);
  const [boxState, setBoxState] = useState<CheckBoxState>('unchecked');
  // Flips the value seen by the current render, so every control that uses it agrees after one
  // press.
  const toggle = () => setIsOn(!isOn);
  // Only "checked" leads to "unchecked"; both other states lead to "checked". From the initial
  // state, presses alternate between the two, and "indeterminate" is not reached this way.
  const tick = () => setBoxState(boxState === 'checked' ? 'unchecked' : 'checked');
  // The text takes the width left beside the box through flex, so a long sentence wraps there.
  const Consent = () => (
    <CoreText.DescriptionLight flex={1} lineHeight="compact">
      I have read the terms, and I know that my investments can fall as well as rise.
    </CoreText.DescriptionLight>
  );
  // A currency row draws a separator above itself only when its index is over 0, so the first
  // relies on the wider one of the row before it. The terms row has two handlers, one for the
  // links inside its title and one for the row itself. The two sets of check boxes may reuse the
  // same keys because each map yields its own array, and keys need to be unique only within one.
  // "Continue" is faded until the consent box is checked, but fading is the only prop tied to it:
  // its handler stays attached.
  return (
    <CoreScrollView>
      <ListItem.RightArrow title="Personal details" leftIcon="user" onPress={noop} bottomSeparator />
      <ListItem.RightArrow title="Account currency" leftIcon="card" rightText="British pound" onPress={noop} bottomSeparator />
      <ListItem.RightArrow
        title="Cash that is free to withdraw from this account"
        leftIcon="bank-account-icon-type-bank-account"
        rightText="£1,234,567.89"
        rightTextMonospacedDigits
        onPress={noop}
        bottomSeparator
      />
      <ListItem.RightArrow title="Opening…" leftIcon="history" loading onPress={noop} bottomSeparator />
      <ListItem.Master
        title="Reinvest dividends"
        description="Buys more of what paid them"
        switch
        selected={isOn}
        onPress={toggle}
        bottomSeparator
      />
      <ListItem.Master title="Small row with a switch" small switch selected={!isOn} onPress={toggle} bottomSeparator />
      <ListItem.Master title="Price alerts" checkbox selected={isOn} onPress={toggle} bottomSeparatorWider />
      {currencies.map((item, index) => (
        <ListItem.Master
          key={item.id}
          {...item}
          leftColumn
          selected={item.id === currency}
          onPress={setCurrency}
          topSeparator={index > 0}
        />
      ))}
      <ListItem.DownArrow title="Period" rightText="Last year" onPress={noop} topSeparatorWider bottomSeparatorWider />
      <ListItem.Master title="Not available yet" leftIcon="freeze" faded disabled onPress={noop} bottomSeparator />
      <ListItem.Master
        title="Statement, May"
        leftIcon="pdf"
        onPress={noop}
        rightButtonIcon="download-file"
        onRightButtonPress={noop}
        bottomButtonText="Open"
        onBottomButtonPress={noop}
        bottomSeparator
      />
      <ListItem.Master
        title={'I agree to the <a id="terms">terms</a> and the <a id="risks">risks</a>'}
        onTitleLinkPress={noop}
        checkbox
        selected={isOn}
        onPress={toggle}
        bottomSeparator
      />
      <ListItem.Master title="The step that you are at" highlightColor="highlightBrand" onPress={noop} selected />
      <CoreView padding={20} gap={12}>
        <PressableCard
          flexDirection="row"
          alignItems="center"
          gap={12}
          padding={15}
          borderRadius={20}
          borderWidth={1}
          borderColor="stroke"
          onPress={noop}
        >
          <PressableCardTitle flex={1}>
            <CoreText.ContentRegular lineHeight="compact">Rainy days</CoreText.ContentRegular>
            <CoreText.FinePrint color="text2">A card that holds a button</CoreText.FinePrint>
          </PressableCardTitle>
          <CoreButton.SecondaryTiny text="Invest" onPress={noop} />
        </PressableCard>
        <ListItem.Feature title="No commission" description="You pay the price that you see." />
        <ListItem.Feature title="Your capital is at risk" icon="info" onPress={noop} />
        <CoreRow gap={20} flexWrap="wrap">
          {(['unchecked', 'checked', 'indeterminate'] as const).map((state) => (
            <CoreCheckBox key={state} state={state} onPress={noop} aria-label={state} />
          ))}
          {(['unchecked', 'checked', 'indeterminate'] as const).map((state) => (
            <CoreCheckBox key={state} state={state} size="small" faded={state === 'checked'} onPress={noop} aria-label={state} />
          ))}
          <CoreSwitch active={isOn} onPress={toggle} aria-label="Large" />
          <CoreSwitch active={isOn} onPress={toggle} size="small" aria-label="Small" />
          <CoreSwitch
            active={isOn}
            onPress={toggle}
            tintColor={colors.invertedBackground}
            thumbActiveColor={colors.mainBackground}
            aria-label="Inverted"
          />
        </CoreRow>
        <CoreCheckBox state={boxState} onPress={tick} RightContentComponent={Consent} />
        <CoreButton.PrimarySmall text="Continue" onPress={noop} faded={boxState !== 'checked'} />
      </CoreView>
    </CoreScrollView>
  );
}
