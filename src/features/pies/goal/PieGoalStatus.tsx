import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieId } from '@/core/schemas/pies';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { getToday } from '@/core/util/calendarDate';
import { withColorTagForPostProcessing } from '@/core/util/text';
import {
  PieGoalAheadThreshold,
  PieGoalBehindThreshold,
  type PieGoalStatus as Status,
  extractPieAutoInvestProjectedValue,
  getPieGoalStatusColor,
  getPieGoalStatusLocalisationKey,
  usePieGoalStatus,
} from '../pieGoalStatus';
import { useAnnualReturnRates } from '../piesSlice';
import { usePie } from '../pieStore';
import { pieGoalStatusInfoFlyout } from './pieGoalStatusInfoFlyout';

const PADDING = 20;
const OUTSIDE = 60;
const HEIGHT = 55;
const AXIS_BOTTOM = 35;
const DOT = 14;

/** How the pie's plan stands to its goal: where on the way from 90 % of it to 110 % it leads. */
export function PieGoalStatus({ pieId }: { pieId: PieId }) {
  const status = usePieGoalStatus(pieId);
  const pie = usePie(pieId);
  const projected = extractPieAutoInvestProjectedValue(useAnnualReturnRates(), pie, getToday());
  const goal = pie?.settings.goal;
  if (!status) return null;
  const hasScale = status !== 'GOAL_REACHED' && !!projected && !!goal;
  const place = ((projected ?? 0) / (goal || 1) - PieGoalBehindThreshold) / (PieGoalAheadThreshold - PieGoalBehindThreshold);
  return (
    <CoreView>
      <PieAutoInvestGoalStatusSectionHeader status={status} />
      {hasScale && (
        <CoreView height={HEIGHT} marginHorizontal={PADDING} aria-hidden testID="pie-goal-scale">
          <PieAutoInvestGoalStatusXAxis
            horizontalOffset={OUTSIDE}
            percents
            leftPercent={100 * PieGoalBehindThreshold}
            rightPercent={100 * PieGoalAheadThreshold}
          />
          <CoreView position="absolute" left={OUTSIDE} right={OUTSIDE} bottom={AXIS_BOTTOM - DOT / 2} height={DOT}>
            <CoreView
              position="absolute"
              // What lies further out stands among the dashes.
              left={`${100 * Math.min(1.1, Math.max(-0.1, place))}%`}
              width={DOT}
              height={DOT}
              marginLeft={-DOT / 2}
              borderRadius={DOT / 2}
              backgroundColor={getPieGoalStatusColor(status)}
            />
          </CoreView>
        </CoreView>
      )}
    </CoreView>
  );
}

export function PieAutoInvestGoalStatusSectionHeader({ status }: { status: Status }) {
  const translate = useTranslate();
  const explain = pieGoalStatusInfoFlyout.useOpen();
  const label = withColorTagForPostProcessing(translate(getPieGoalStatusLocalisationKey(status)) ?? '', getPieGoalStatusColor(status));
  const isExplained = status !== 'GOAL_REACHED';
  return (
    <GroupHeader
      title={`${translate('UIControls.status')} · ${label}`}
      marginVertical={5}
      {...(isExplained && { rightIcon: 'info', rightIconSize: 24, onRightAreaPress: explain })}
    />
  );
}

type AxisProps = {
  /** How wide each end is, where the scale only goes on. */
  horizontalOffset: number;
  /** Names both ends of the solid line. */
  percents?: boolean;
  leftPercent: number;
  rightPercent: number;
};

export function PieAutoInvestGoalStatusXAxis({ horizontalOffset, percents, leftPercent, rightPercent }: AxisProps) {
  const gap = horizontalOffset / 10;
  const dashes = (
    <CoreView flexDirection="row" gap={gap}>
      {Array.from({ length: 5 }, (_, index) => (
        <CoreView key={index} width={gap} height={1} backgroundColor="stroke" />
      ))}
    </CoreView>
  );
  return (
    <CoreView position="absolute" left={0} right={0} bottom={AXIS_BOTTOM}>
      <CoreView flexDirection="row" gap={gap}>
        {dashes}
        <CoreView flex={1} height={1} backgroundColor="stroke" />
        {dashes}
      </CoreView>
      {percents && (
        <>
          <AxisLabel side="left" percent={leftPercent} width={2 * horizontalOffset} />
          <AxisLabel side="right" percent={rightPercent} width={2 * horizontalOffset} />
        </>
      )}
    </CoreView>
  );
}

function AxisLabel({ side, percent, width }: { side: 'left' | 'right'; percent: number; width: number }) {
  const format = usePercentFormatter('integer');
  return (
    <CoreView position="absolute" top={0} {...{ [side]: 0 }} width={width} alignItems="center">
      <CoreView width={1} height={10} marginBottom={3} backgroundColor="stroke" />
      <CoreText.TinyCaption color="text2">{format(percent / 100)}</CoreText.TinyCaption>
    </CoreView>
  );
}
