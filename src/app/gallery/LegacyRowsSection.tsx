/*
 * Renders samples of the older row, text and overlay components with made-up content. One string
 * of state, the chosen option, drives the picker rows, the toggle and the radio buttons together,
 * so a press on one of them moves the others too. A second, separate flag decides whether the
 * overlay at the bottom covers its content. The remaining samples have fixed props and handlers
 * that do nothing.
 */
import { useState } from 'react';
import { CircularYellowWarningIcon } from '@/core/ui/components/CircularYellowWarningIcon';
import { LabelValuePair } from '@/core/ui/components/LabelValuePair';
import { RadioButtonItem } from '@/core/ui/components/RadioButtonItem';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { AnimatedOverlay } from '@/core/ui/legacy/AnimatedOverlay';
import { EllipsizedOneLineText } from '@/core/ui/legacy/EllipsizedOneLineText';
import { LegacyItem } from '@/core/ui/legacy/LegacyItem';
import { LegacyKeyValueItem } from '@/core/ui/legacy/LegacyKeyValueItem';
import { NotNowButton, PressableText } from '@/core/ui/legacy/PressableText';
import { TavoBulletList } from '@/core/ui/legacy/TavoBulletList';
import { VerticalSpacer } from '@/core/ui/legacy/VerticalSpacer';

/**
 * Stands in wherever a sample needs a press handler but has no state to change.
 */
const noop = () => {};
/**
 * Handed over as a component, not as an element, so the pair itself decides where to render it.
 * Being defined at module level, it stays the same component when the section renders again.
 */
const RightContent = () => <Icon name="edit-size-default" size={20} />;

/**
 * Pressing "British pound" (index 0) stores '0', which also turns the toggle off and selects
 * "Every month". Pressing the toggle then stores '1', which selects "Euro" and "Every week". The
 * skeleton rows get empty strings for key and value, since their texts are not there yet.
 */
export function LegacyRowsSection() {
  // Holds an option's position as a string, '0' or '1', because the radio rows use strings as ids
  // and the picker rows convert their index with String(index) to match. The setter goes to the
  // radio rows directly, so whatever id they call it with becomes the choice. It starts at '1':
  // "Euro", toggle on, "Every week".
  const [chosen, setChosen] = useState('1');
  // Starts covered. A press on the overlay sets it to false, and the "Cover" button inside the
  // overlay's content sets it back to true.
  const [isCovered, setIsCovered] = useState(true);
  // The toggle has no state of its own: it is on for '1' and off for anything else. A third picker
  // row would store '2', which leaves the toggle off and neither radio button selected, until a
  // press on the toggle brings back '1'.
  const isOn = chosen === '1';
  // The picker rows use the title as id but the index for selection, so reordering the titles
  // changes which one goes with the toggle's on position. In the row with the warning icon, the
  // spacer sets a width because its neighbours stand side by side.
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 20 }}>
      <LegacyKeyValueItem
        layout="horizontal"
        keyStyleVariant="caption"
        keyText="Shares"
        valueText="12.5"
        widthPriorityFor="value"
        onInfoButtonPress={noop}
      />
      <LegacyKeyValueItem
        layout="horizontal"
        keyStyleVariant="medium"
        keyText="Alder & Finch Foods"
        valueText="£1,284.50"
        valueColor="positive"
        renderLeftContent={() => <Icon name="tick" size={20} />}
        onPress={noop}
      />
      <LegacyKeyValueItem
        layout="horizontal"
        keyStyleVariant="light"
        indentationLevel={1}
        keyText="of which fees"
        valueText="£0.12"
        faded
        bottomSeparator="wider"
      />
      <LegacyKeyValueItem layout="horizontal" keyText="" valueText="" shouldShowSkeleton />
      <CoreView flexDirection="row">
        <LegacyKeyValueItem
          layout="vertical"
          keyText="Value"
          valueText="£12,345.67"
          valueStyleVariant="medium"
          alignment="center"
          style={{ flex: 1 }}
          adjustFontSizesToFitOnOneLine
        />
        <LegacyKeyValueItem layout="vertical" keyText="" valueText="" shouldShowSkeleton style={{ flex: 1 }} />
      </CoreView>

      {['British pound', 'Euro'].map((title, index) => (
        <LegacyItem
          key={title}
          type="picker"
          id={title}
          title={title}
          isSelected={String(index) === chosen}
          isListItem
          listId="gallery"
          index={index}
          topSeparator="hidden"
          onPress={() => setChosen(String(index))}
        />
      ))}
      <LegacyItem
        type="toggle"
        title="High impact"
        description="Interest rates, employment"
        isSelected={isOn}
        topSeparator="hidden"
        onPress={() => setChosen(isOn ? '0' : '1')}
      />
      <LegacyItem type="standard" title="12 Harbour Street" rightText="Leeds" isLoading topSeparator="hidden" bottomSeparator="hidden" />

      {['0', '1'].map((id) => (
        <RadioButtonItem key={id} id={id} title={id === '0' ? 'Every month' : 'Every week'} selected={id === chosen} onPress={setChosen}>
          <CoreText.DescriptionLight marginLeft={66}>Next on 1 January</CoreText.DescriptionLight>
        </RadioButtonItem>
      ))}
      <CoreView padding={20} gap={16}>
        <LabelValuePair
          labelText="Tax number"
          valueText="12 345 678 901"
          onInfoButtonPress={noop}
          RightContent={RightContent}
          bottomSeparator
        />
        <TavoBulletList
          items={['You keep your dividends, and a wrapped line stays indented after its bullet.', 'You can sell at any time.']}
          textProps={{ type: 'content-medium' }}
        />
        <CoreRow>
          <CircularYellowWarningIcon />
          <VerticalSpacer width={10} />
          <EllipsizedOneLineText type="content-medium">
            A name that is much longer than the room that there is for it on a phone
          </EllipsizedOneLineText>
        </CoreRow>
        <CoreRow justifyContent="space-around">
          <PressableText pressBehavior="color" onPress={noop} textProps={{ color: 'brand' }}>
            Show all
          </PressableText>
          <PressableText onPress={noop} isLoading loaderSize="small">
            Loading
          </PressableText>
          <NotNowButton onPress={noop} />
        </CoreRow>
        <AnimatedOverlay
          overlay={isCovered}
          overlayColor="black"
          onOverlayPress={() => setIsCovered(false)}
          style={{ borderRadius: 10, overflow: 'hidden' }}
        >
          <CoreView padding={20}>
            <CoreButton.SecondarySmall text="Cover" onPress={() => setIsCovered(true)} />
          </CoreView>
        </AnimatedOverlay>
      </CoreView>
    </CoreScrollView>
  );
}
