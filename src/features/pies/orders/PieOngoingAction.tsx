import { type ReactNode, useEffect, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PieAction, PieId } from '@/core/schemas/pies';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Loader } from '@/core/ui/Loader';
import { useColors } from '@/core/ui/theme';
import { useArchListener } from '@/core/util/arch';
import { Time } from '@/core/util/time';
import { getIsPieActionCancelled, useGetPieActionOrders } from '../pieActionEndpoints';
import { getPieActionTitleLocalizationKey } from '../pieActions';
import { pieArch } from '../pieArch';
import { extractPieAction, isPieActionCompleted } from '../pieFacts';
import { usePie } from '../pieStore';
import { LayeredProgressBar } from './LayeredProgressBar';
import { pieActionOrdersFlyout } from './pieActionFlyouts';

export const PieOngoingActionProgressBarHeight = 40;
const WIDTH = 260;
/** How long what is done stays in view. */
const DONE_SHOWN = 2 * Time.SECOND;

/** The action on display: one that is done outlives its end a little, unless a new one takes its place. */
function useActionOnDisplay(pieId: PieId): PieAction | undefined {
  const action = extractPieAction(usePie(pieId));
  const isRunning = !isPieActionCompleted(action);
  const [last, setLast] = useState(isRunning ? action : undefined);
  if (isRunning && last !== action) setLast(action);
  const lastId = last?.id;
  useEffect(() => {
    if (isRunning || lastId === undefined) return undefined;
    const timer = setTimeout(() => setLast(undefined), DONE_SHOWN);
    return () => clearTimeout(timer);
  }, [isRunning, lastId]);
  // Only its orders know whether all of it was done.
  const { data: isDone, isLoading } = useGetPieActionOrders(
    isRunning || lastId === undefined ? null : { path: { pieId, actionId: lastId } },
    {
      select: ({ ordersById }) => Object.values(ordersById).every(({ status }) => status === 'FILLED'),
    },
  );
  if (isRunning) return action;
  if (!last || last.status === 'CANCELLING' || getIsPieActionCancelled(last.id)) return undefined;
  if (isLoading) return last;
  if (!isDone) return undefined;
  return action?.id === last.id ? action : { ...last, progress: 1 };
}

function getTitleKey(action: PieAction | undefined): string {
  if (!action) return '';
  if (action.status === 'FAILED') return 'pie.action.failed';
  if (isPieActionCompleted(action)) return 'UIControls.done';
  if (action.status === 'CANCELLING') return 'UIControls.cancelling.inProgress';
  return action.status === 'FUNDING' ? 'Portfolio.status.funding' : getPieActionTitleLocalizationKey(action.type);
}

/** How far the pie's orders are; a press shows them. `fallback` stands there otherwise. */
export function PieOngoingAction({ pieId, fallback = null }: { pieId: PieId; fallback?: ReactNode }) {
  const action = useActionOnDisplay(pieId);
  const shakeable = useShakeableRef();
  useArchListener(pieArch, 'shakePieAction', (event) => {
    if (event.pieId === pieId) shakeable.current?.shake();
  });
  const open = pieActionOrdersFlyout.useOpen(() => ({ pieId }));
  const translate = useTranslate();
  const titleKey = getTitleKey(action);
  if (!action) return fallback;
  const isActionCompleted = isPieActionCompleted(action);
  const hasFailed = action.status === 'FAILED';
  const size = { width: WIDTH, height: PieOngoingActionProgressBarHeight };
  return (
    <CoreAnimations.Shakeable ref={shakeable}>
      <CoreView
        onPress={open}
        disabled={isActionCompleted}
        aria-label={titleKey && translate(titleKey)}
        aria-live="polite"
        testID="pie-ongoing-action"
      >
        <LayeredProgressBar
          {...size}
          progress={action.progress}
          hasFailed={hasFailed}
          renderContent={(role) => (
            <PieOngoingActionTile {...size} {...{ role, isActionCompleted, hasFailed, titleKey }} disabled={open.isLoading} />
          )}
        />
      </CoreView>
    </CoreAnimations.Shakeable>
  );
}

type TileProps = {
  role: 'background' | 'filled';
  width: number;
  height: number;
  isActionCompleted: boolean;
  hasFailed: boolean;
  titleKey: string;
  /** Something is on its way: a loader takes the arrow's place. */
  disabled: boolean;
};

export function PieOngoingActionTile({ role, width, height, isActionCompleted, hasFailed, titleKey, disabled }: TileProps) {
  const translate = useTranslate();
  const { text1, white } = useColors();
  const color = role === 'filled' ? white : text1;
  return (
    <CoreRow width={width} height={height} justifyContent="space-between" paddingHorizontal={5} borderRadius={20}>
      <Icon
        name={hasFailed ? 'status-warning-fill-no' : isActionCompleted ? 'check-size-default' : 'pending-order'}
        size={20}
        containerSize={32}
        colorStr={color}
      />
      <CoreText.DescriptionLight weight={500} monospacedDigits color={color} numberOfLines={1} lineHeight="compact" flexShrink={1}>
        {titleKey && translate(titleKey)}
      </CoreText.DescriptionLight>
      <CoreView width={32} height={32} alignItems="center" justifyContent="center">
        {!isActionCompleted &&
          (disabled ? (
            <Loader flex="unset" indicatorSize="small" indicatorColor={color} />
          ) : (
            <Icon name="direction-down" size={13} containerSize={32} colorStr={color} />
          ))}
      </CoreView>
    </CoreRow>
  );
}
