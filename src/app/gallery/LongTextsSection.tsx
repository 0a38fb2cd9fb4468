/*
 * Feeds one long label and one very long amount to headers, list items, inputs, tags, buttons,
 * tiles and the bottom bar, to show how each wraps, shrinks or cuts them. Both texts are constants
 * shared by the samples, so a change to either shows up throughout. There is no state: handlers do
 * nothing and the values passed in stay the same.
 */
import { BottomActions } from '@/core/ui/BottomActions';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { AmountInput } from '@/core/ui/inputs/AmountInput';
import { CoreInput } from '@/core/ui/inputs/CoreInput';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { ListItem } from '@/core/ui/ListItem';
import { Tag } from '@/core/ui/Tag';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { Widget } from '@/core/ui/Widget';

const noop = () => {};
/**
 * The first word has 32 letters and the only space comes after it, so a narrow component cannot
 * wrap inside that word at a space. Some samples use the label twice in a row to force more lines.
 */
const label = 'Kapitalertragsteuerbescheinigung anfordern';
/**
 * Already formatted, for components that take text. Those that format for themselves get the same
 * figure as a number further down; its 14 digits are within what a double holds exactly enough to
 * print the pence.
 */
const amount = '-£123,456,789,012.34';

/** What German words and the largest amounts do to the components. */
export function LongTextsSection() {
  // Samples differ in how they may give way: some values are limited to one line, and the two
  // small buttons side by side have flexShrink so that neither pushes the other out of the row.
  // Short neighbours such as "Cash" and "Aus" show what happens when only one side is long.
  return (
    <CoreScrollView>
      <GroupHeader title={label} rightText={amount} rightIcon="info" onRightAreaPress={noop} />
      <ListItem.RightArrow title={label} description={label} rightText={amount} leftIcon="card" onPress={noop} bottomSeparator />
      <ListItem.RightArrow title="Cash" rightText={amount} rightTextMonospacedDigits onPress={noop} bottomSeparator />
      <ListItem.Master title={label} small switch selected onPress={noop} bottomSeparator />
      <CoreView padding={20} gap={12}>
        <CurrencyAmount.ExtraLarge value={-123456789012.34} currency="GBP" precision={2} />
        <AmountInput value={123456789012.34} currency="GBP" onChange={noop} />
        <KeyValueItem.Horizontal keyText={label} valueText={amount} />
        <KeyValueItem.HorizontalV2 keyText={label} valueText={amount} valueNumberOfLines={1} />
        <KeyValueItem.Vertical keyText={label} valueText={amount} rightIcon="copy" valueNumberOfLines={1} />
        <CoreView flexDirection="row" flexWrap="wrap" gap={8}>
          <Tag.LargeArrow text={`${label} ${label}`} onPress={noop} />
          <Tag.Small text={label} selected onPress={noop} />
        </CoreView>
        <TavoSegmentedControl
          segments={[
            { id: 'a', value: label },
            { id: 'b', value: 'Aus' },
          ]}
          selectedSegmentId="a"
          onValueChanged={noop}
        />
        <CoreInput.Outlined label={`${label} ${label}`} value={`${label} ${label}`} onChange={noop} />
        <CoreButton.Primary text={label} onPress={noop} />
        <CoreView flexDirection="row" gap={8}>
          <CoreButton.SecondarySmall text={label} onPress={noop} flexShrink={1} />
          <CoreButton.OutlinedTiny text={label} icon="share-platform-mobile" onPress={noop} flexShrink={1} />
        </CoreView>
      </CoreView>
      <CoreView flexDirection="row" gap={12} padding={20} backgroundColor="altBackground">
        <Widget.KeyValueTile flex={1} title={label} description={amount} onPress={noop} />
        <Widget.KeyValueTile flex={1} title="Cash" description={amount} onPress={noop} />
      </CoreView>
      <BottomActions
        horizontal
        primaryButton={{ text: label, onPress: noop }}
        secondaryButton={{ text: label, onPress: noop }}
        finePrint={`${label} ${label}`}
      />
    </CoreScrollView>
  );
}
