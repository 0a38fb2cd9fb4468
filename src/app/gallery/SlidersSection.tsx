/*
 * Shows three sliders with inputs: a money amount whose upper limit can be switched, a percentage
 * whose slider can be folded away, and one with no steps at all. Each of the first two keeps its
 * value in state here and gets it back through props. The step lists are worked out from ranges
 * and memoised, so that moving a slider does not build them again.
 */
import { useMemo, useState } from 'react';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { SliderWithInput } from '@/core/ui/slider/SliderWithInput';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';

/**
 * Shared by both money inputs. It is spread first, so a key written after it in amountInputProps
 * would win.
 */
const currency = { currency: 'GBP', minimumFractionDigits: 0, maximumFractionDigits: 2, maximumIntegerDigits: 8 };

export function SlidersSection() {
  const [deposit, setDeposit] = useState<number | undefined>(250);
  const [share, setShare] = useState<number | undefined>(12);
  // Flips between 5000 and 1000. The button names the limit that a press will set, so at 5000 it
  // reads "Up to £1000". The deposit itself is not touched by the switch.
  const [max, setMax] = useState(5000);
  const [isCollapsed, setIsCollapsed] = useState(false);
  // The ranges reach 10,000 while max is 5000 at most, so one table serves both limits and only
  // max has to change.
  const steps = useMemo(
    () =>
      getSliderStepsFromRanges({
        min: 10,
        max,
        ranges: [
          { to: 100, step: 10 },
          { to: 1000, step: 50 },
          { to: 10_000, step: 500 },
        ],
      }),
    [max],
  );
  // Nothing here varies, hence the empty dependency list: 0 to 100 in steps of 1.
  const percents = useMemo(() => getSliderStepsFromRanges({ min: 0, max: 100, ranges: [{ to: 100, step: 1 }] }), []);
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 20 }}>
      <SliderWithInput
        layout="vertical"
        steps={steps}
        value={deposit}
        onChange={setDeposit}
        valueWhenEmptyOnBlur="min"
        amountInputProps={{ ...currency, 'aria-label': 'Monthly deposit', fontSize: 50, height: 60 }}
        verticalFinePrint="Leaves your bank on the 1st"
        renderVerticalLayoutLeftContent={() => <Icon name="calendar-size-default" size={24} />}
        renderVerticalLayoutRightContent={() => <Icon name="info-small" size={24} />}
        sliderMaxFillableTrackPercent={80}
      />
      <CoreButton.SecondarySmall text={`Up to £${max === 5000 ? 1000 : 5000}`} onPress={() => setMax(max === 5000 ? 1000 : 5000)} />
      <CoreView borderRadius={20} padding={15}>
        <CoreText.ContentRegular>Alder & Finch Foods</CoreText.ContentRegular>
        <SliderWithInput
          layout="horizontal"
          steps={percents}
          value={share}
          onChange={setShare}
          isSliderCollapsed={isCollapsed}
          amountInputProps={{
            'aria-label': 'Share of the pie',
            percent: true,
            maximumFractionDigits: 0,
            maximumIntegerDigits: 3,
            height: 40,
            align: 'right',
          }}
        />
      </CoreView>
      <CoreButton.SecondarySmall text={isCollapsed ? 'Change' : 'Done'} onPress={() => setIsCollapsed(!isCollapsed)} />
      <SliderWithInput
        layout="vertical"
        steps={[]}
        value={0}
        onChange={() => {}}
        amountInputProps={{ ...currency, 'aria-label': 'Nothing to sell', fontSize: 50, height: 60 }}
      />
    </CoreScrollView>
  );
}
