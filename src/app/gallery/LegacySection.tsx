/*
 * Renders the older text, button and pressable components by mapping over lists of their variants,
 * so that each variant appears once with its own name as the label. Two pieces of state make parts
 * of it live: the selected segment, and a loading flag shared by a button, a layout animation and
 * a loader.
 */
import { useState } from 'react';
import { LayoutAnimationTrigger } from '@/core/ui/components/LayoutAnimationTrigger';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { LegacyButton } from '@/core/ui/legacy/LegacyButton';
import { LegacyPressable } from '@/core/ui/legacy/LegacyPressable';
import { LegacyText } from '@/core/ui/legacy/LegacyText';
import { LoaderOrChildren } from '@/core/ui/legacy/LoaderOrChildren';
import { Or } from '@/core/ui/Or';
import { TavoSegmentedControl } from '@/core/ui/TavoSegmentedControl';
import { useColors } from '@/core/ui/theme';

const noop = () => {};
/**
 * The const assertion keeps the literal types, so each entry can go straight into the type prop;
 * as plain strings they would not be checked against the allowed names. Entries also serve as
 * React keys and must be distinct.
 */
const types = ['large-title', 'title', 'content-large', 'content-default', 'content-medium', 'content-small', 'caption-small'] as const;
const behaviors = ['opacity', 'androidRipple', 'changeBackground', 'highlightBackground'] as const;
/**
 * The ids are the same literals as in the segment state below, which lets setSegment be passed as
 * the change handler without a conversion. A new segment needs its id added to that union as well.
 */
const segments = [
  { id: 'person', value: 'Person' },
  { id: 'charity', value: 'Charity' },
] as const;

export function LegacySection() {
  const { altBackground } = useColors();
  const [segment, setSegment] = useState<'person' | 'charity'>('person');
  // Both "Load something" and "Load" set this to true, and it then stays so until the section is
  // mounted again. The change also reaches LayoutAnimationTrigger as its trigger, and makes
  // LoaderOrChildren show its loader in place of the "Load" button.
  const [isLoading, setIsLoading] = useState(false);
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 16 }}>
      <TavoSegmentedControl segments={segments} selectedSegmentId={segment} onValueChanged={setSegment} />
      <CoreView>
        {types.map((type) => (
          <LegacyText key={type} type={type} monospacedDigits>
            {type} £12,345.67
          </LegacyText>
        ))}
      </CoreView>
      {(['primary', 'secondary', 'outlined'] as const).map((rank) => (
        <CoreRow key={rank} justifyContent="space-between">
          <LegacyButton rank={rank} text={rank} onPress={noop} leftIconProps={{ name: 'edit-size-default', size: 20 }} />
          <LegacyButton rank={rank} size="small" text={rank} shouldLookDisabled onPress={noop} />
        </CoreRow>
      ))}
      <LegacyButton stretch hasShadow text="Load something" isLoading={isLoading} onPress={() => setIsLoading(true)} />
      <Or marginVertical={10} />
      <LayoutAnimationTrigger enabled trigger={isLoading} />
      {behaviors.map((behavior) => (
        <LegacyPressable
          key={behavior}
          behavior={behavior}
          onPress={noop}
          style={{ backgroundColor: altBackground, padding: 12, borderRadius: 12 }}
        >
          <LegacyText type="content-medium">{behavior}</LegacyText>
        </LegacyPressable>
      ))}
      <LoaderOrChildren isLoading={isLoading} size="small" containerStyle={{ height: 40 }}>
        <LegacyButton size="small" rank="outlined" text="Load" onPress={() => setIsLoading(true)} />
      </LoaderOrChildren>
    </CoreScrollView>
  );
}
