/*
 * Ties the flows to the app: it hands over the slice, binds actions to workflows and, on `start`,
 * sets up the callback, the forgetting of progress and the service target. Requests go to the
 * driver, which is imported when a workflow loads it. Actions that change the path go to
 * `showGraphPath`, which redraws the screens from the store; `popStep` takes both ways.
 */
import { z } from 'zod';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { Feature } from '@/core/centralStore/feature';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { FlowSchema } from './flowDefinitions';
import { flowsSlice } from './flowsSlice';
import type { FlowStartParams } from './flowState';
import { getIsFlowOpen, openFlow, showGraphPath } from './openFlow';
import { startForgettingProgress } from './running/savedProgress';

/**
 * Every call resolves to the same module, so the handlers share whatever state the driver keeps.
 */
const driver = () => import('./running/flowDriver');
const {
  backfillSteps,
  close,
  completeFlow,
  deleteAllStepsExcept,
  deleteSteps,
  forceClose,
  insertStepBeforeIndex,
  opened,
  popStep,
  pushStep,
  requestInsertStepBeforeIndexIfNotExists,
  requestStart,
  stepCompleted,
} = flowsSlice.actions;

/**
 * A priority that leaves out `schedule` gets false, which asks for the layer at once.
 */
const PrioritySchema = z.object({
  id: z.string().optional(),
  schedule: z.boolean().default(false),
  importance: z.enum(['high', 'normal']).optional(),
});

export const flows: Feature = {
  slices: [flowsSlice],
  workflows: [
    createWorkflow({ on: requestStart, policy: 'latest', load: async () => (await driver()).startFlow }),
    // The driver itself lets no step complete twice: the next one may come before the last has ended its work.
    createWorkflow({ on: stepCompleted, policy: 'every', load: async () => (await driver()).onStepCompleted }),
    createWorkflow({
      on: requestInsertStepBeforeIndexIfNotExists,
      policy: 'latest',
      load: async () => (await driver()).onInsertRequested,
    }),
    createWorkflow({ on: popStep, policy: 'latest', load: async () => (await driver()).onStepPopped }),
    createWorkflow({ on: backfillSteps, policy: 'latest', load: async () => (await driver()).onBackfillRequested }),
    createWorkflow({ on: close, policy: 'latest', load: async () => (await driver()).onCloseRequested }),
    createWorkflow({ on: completeFlow, policy: 'first-only', load: async () => (await driver()).onFlowCompleted }),
    createWorkflow({ on: forceClose, policy: 'latest', load: async () => (await driver()).onForcedClose }),
    createWorkflow({
      on: [opened, pushStep, popStep, insertStepBeforeIndex, deleteSteps, deleteAllStepsExcept],
      policy: 'every',
      scope: 'app',
      // No import is awaited here. The function reads the whole path from the store and not from
      // the action, so one handler serves all six actions.
      load: async () => showGraphPath,
    }),
  ],
  start() {
    setCustomerCallbacks({ getIsFlowOpen });
    startForgettingProgress();
    // The loose object lets unknown keys through for `openFlow` to check. The session id made from
    // the clock stands before the spread, so one in the params wins.
    registerServiceTarget({
      name: 'flow',
      params: z.looseObject({ flow: FlowSchema, layerDescriptor: z.object({ priority: PrioritySchema.optional() }).optional() }),
      // It reads the rest itself, and reports what it can't.
      open: (params) => void openFlow({ sessionId: String(Date.now()), ...params } as unknown as FlowStartParams),
    });
  },
};
