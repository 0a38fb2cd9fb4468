import { useMemo, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { PieId } from '@/core/schemas/pies';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { ToggleKeyboardButton } from '@/core/ui/components/ToggleKeyboardButton';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { SliderWithInput, type SliderWithInputHandle } from '@/core/ui/slider/SliderWithInput';
import { useOneAtATime } from '@/core/util/hooks';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { dismissKeyboard } from '@/platform/keyboard';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useUpdatePieGoal } from '../pieEndpoints';
import { extractPieGoal } from '../pieFacts';
import { getPie } from '../pieStore';

const MOST = 1_000_000;
const ranges = [
  { to: 1000, step: 100 },
  { to: 10_000, step: 500 },
  { to: 50_000, step: 2500 },
  { to: 100_000, step: 5000 },
  { to: MOST, step: 50_000 },
];

type Props = FlyoutContentProps<{ pieId: PieId; institutionalPieId?: number }>;

export function PieGoalFlyoutContent({ pieId, institutionalPieId, close }: Props) {
  const translate = useTranslate();
  const currency = useAccountCurrencyCode();
  const input = useRef<SliderWithInputHandle>(null);
  const amountEntry = useShakeableRef();
  const [before] = useState(() => extractPieGoal(getPie(pieId)));
  const [goal, setGoal] = useState(before);
  const [isSaving, setIsSaving] = useState(false);
  // A goal that was set by hand has a place on the scale.
  const steps = useMemo(
    () => getSliderStepsFromRanges({ min: 0, max: Math.max(MOST, before ?? 0), ranges, requiredValues: before ? [before] : [] }),
    [before],
  );

  const save = useOneAtATime(async (next: number) => {
    dismissKeyboard();
    setIsSaving(true);
    const result = await useUpdatePieGoal.execute({ path: { pieId }, body: { goal: next } });
    setIsSaving(false);
    if (!result.ok) return result.error.handle();
    if (next > 0) {
      const { id, institutionalPieId: linkedId } = result.data;
      AmplitudeLogger.logEvent(before ? 'pie-goal-changed' : 'pie-goal-set', { pieId: id, institutionalPieId: linkedId, goal: next });
    } else AmplitudeLogger.logEvent('pie-goal-deleted', { pieId, institutionalPieId });
    close();
  });
  return (
    <CoreView paddingHorizontal={20} pointerEvents={isSaving ? 'none' : 'auto'}>
      <CoreAnimations.Shakeable ref={amountEntry} style={{ marginBottom: before ? 0 : 30 }}>
        <SliderWithInput
          ref={input}
          layout="vertical"
          isAlwaysTypable
          steps={steps}
          value={goal}
          onChange={setGoal}
          valueUpdateModeOnStepsChanged="none"
          valueWhenEmptyOnBlur="none"
          amountInputProps={{
            currency,
            takesKeys: true,
            fontSize: 42,
            fontWeight: 420,
            height: 60,
            color: 'text1',
            placeholder: '0',
            minimumFractionDigits: 0,
            maximumFractionDigits: 0,
            maximumIntegerDigits: 9,
            'aria-label': translate('pies.goal'),
          }}
          renderVerticalLayoutLeftContent={() => <CoreView width={50} height={50} />}
          renderVerticalLayoutRightContent={() => <ToggleKeyboardButton inputRef={input} />}
          testID="pie-goal-amount"
        />
      </CoreAnimations.Shakeable>
      {before !== undefined && (
        <CoreView alignSelf="center" marginBottom={20} onPress={() => void save(0)} hitSlop={10} testID="pie-goal-remove">
          <CoreText.Caption underline color="negative" lineHeight={30} textDecorationColor="negative">
            {translate('AutoInvest.details.removeGoal')}
          </CoreText.Caption>
        </CoreView>
      )}
      <FlyoutActions
        primaryButton={{
          text: translate('UIControls.save'),
          faded: !goal || goal === before,
          loading: isSaving,
          onPress: () => {
            if (!goal) return amountEntry.current?.shake('amount');
            return goal === before ? close() : void save(goal);
          },
          testID: 'pie-goal-save',
        }}
      />
    </CoreView>
  );
}
