import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { LayerPriority } from '@/core/layout/layers';
import { DefaultScreenLayoutId, buildLayoutId } from '@/core/layout/layoutModel';
import { openLayoutInNewLayer } from '@/core/layout/modals';
import { type LayoutRoute, getTopLayout, setStackedScreens } from '@/core/layout/places';
import { appArch } from '@/core/util/appArch';
import { FlowSchema, generateUniqueFlowId, hasFlowStep } from './flowDefinitions';
import { flowsSlice, selectOpenFlow } from './flowsSlice';
import type { FlowStartParams } from './flowState';
import { flowStepScreen } from './flowStepScreen';

export const DefaultFlowLayerPriority: LayerPriority = { schedule: false, importance: 'high' };

/** They may come from the service. */
const StartParamsSchema = z
  .looseObject({
    flow: FlowSchema,
    sessionId: z.string(),
    sourceUI: z.string(),
    firstStep: z.string(),
    lastStep: z.string(),
    displaysProgress: z.boolean(),
    isUserInitiated: z.boolean(),
    customFlowData: z.looseObject({}),
    customFlowSaveableData: z.looseObject({}),
  })
  .refine(({ flow, firstStep, lastStep }) => hasFlowStep(flow, firstStep) && hasFlowStep(flow, lastStep), 'Steps of another flow');

/** What closes or withdraws each run that is on display or waits for its turn. */
const closers = new Map<string, () => void>();
/** The runs whose layer is there. */
const added = new Set<string>();
/** The run on display, and where its steps are drawn. */
let shown: { id: string; target: LayoutRoute } | undefined;

/** Opens a flow. While another is open it waits for its turn; what is returned withdraws it then, and says whether it did. */
export function openFlow({
  layerDescriptor,
  ...params
}: FlowStartParams & { layerDescriptor?: { priority?: LayerPriority } }): () => boolean {
  const { success, error } = StartParamsSchema.safeParse(params);
  if (!success) {
    logException(error, { team: 'shared', data: { flow: params.flow } });
    return () => false;
  }
  const id = generateUniqueFlowId(params.flow, params.sessionId);
  const given = layerDescriptor?.priority;
  const priority: LayerPriority =
    added.size > 0 ? { ...given, schedule: given?.schedule || true, importance: 'normal' } : (given ?? DefaultFlowLayerPriority);
  // What goes up at once is in the way of whatever comes in the same moment.
  if (!priority.schedule) added.add(id);
  const forget = () => {
    closers.delete(id);
    added.delete(id);
    if (shown?.id !== id) return;
    shown = undefined;
    // Whoever closes a flow waits for it, whatever took the layer away.
    dispatch(flowsSlice.actions.resetState());
  };
  const opened = openLayoutInNewLayer({
    layoutId: buildLayoutId(flowStepScreen.id, DefaultScreenLayoutId),
    priority,
    setClose: (close) => void closers.set(id, close),
    onLayerWillClose: () => appArch.emit('flowWillClose', {}),
    onLayerDidClose: forget,
  });
  void opened.then((place) => {
    if (!place.ok) return forget();
    added.add(id);
    shown = { id, target: getTopLayout(place.data) };
    dispatch(flowsSlice.actions.requestStart(params as FlowStartParams));
  });
  return () => {
    const isWaiting = closers.has(id) && !added.has(id);
    if (isWaiting) closeFlow(id);
    return isWaiting;
  };
}

/** It may have been closed while its code was on its way. */
export const isFlowOnDisplay = (uniqueFlowId: string): boolean => shown?.id === uniqueFlowId;

export const closeFlow = (uniqueFlowId: string): void => closers.get(uniqueFlowId)?.();

/** Brings the screens in line with the steps on the customer's way. */
export function showGraphPath(): void {
  const flow = getReduxState(selectOpenFlow);
  if (!shown || !flow || flow.graphPath.length === 0) return;
  const steps = flow.graphPath.map(({ step, input }) => ({ step, input }));
  setStackedScreens(shown.target, flowStepScreen.id, steps, 'step');
}

export const getIsFlowOpen = (): boolean => getReduxState(selectOpenFlow) !== undefined;

/** Without asking the customer. "flowWillClose" comes on the app's bus before it is gone. */
export const forceCloseFlow = (): void => dispatch(flowsSlice.actions.forceClose());

/** For whoever opens something else once the flow has gone. */
export const waitForFlowWillClose = (): Promise<unknown> => appArch.waitFor('flowWillClose');
