import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { translate } from '@/core/l10n/translate';
import { PieActionSchema, PieBalanceStateSchema, PieIdSchema } from '@/core/schemas/pies';
import { createDirectClient } from '@/core/socket/createDirectClient';
import { createRoomClient } from '@/core/socket/createRoomClient';
import { emitOnePerKey } from '@/core/socket/joinProtocols';
import { showAlert } from '@/core/ui/components/alerts';
import { refetchPieInDoubt } from './pieEndpoints';
import { type PieActionOrder, PieActionOrderSchema, PieActionUpdateSchema } from './pieSchemas';
import { PiesActions } from './pieStore';

const action = { pieId: PieIdSchema, actionId: z.int() };

/** The room keeps them current. */
export const useGetPieActionOrders = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieActionOrders',
      method: 'GET',
      path: '/rest/autoinvest/v1/pies/:pieId/actions/:actionId/orders',
      payload: { path: action },
      response: z.array(PieActionOrderSchema).transform((orders): { ordersById: Record<number, PieActionOrder> } => ({
        ordersById: Object.fromEntries(orders.map((order) => [order.id, order])),
      })),
    },
  },
});

const cancelledActions = new Set<number>();
const cancelledOrders = new Set<number>();
/** Whether the customer has ended it here. A pie forgets it then, as it may forget one that is done. */
export const getIsPieActionCancelled = (actionId: number): boolean => cancelledActions.has(actionId);

/** Whether an order has ended, and wasn't done, though its customer didn't cancel it here. */
export const isOrderRefused = (actionId: number, { id, status }: PieActionOrder): boolean =>
  status === 'REJECTED' || status === 'FAILED' || (status === 'CANCELLED' && !cancelledActions.has(actionId) && !cancelledOrders.has(id));

export const cancelPieAction = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelPieAction',
      method: 'DELETE',
      path: '/rest/autoinvest/v1/pies/:pieId/actions/:actionId',
      payload: { path: action },
      response: z.object({ bucketActionStats: PieActionSchema.nullable(), balanceState: PieBalanceStateSchema }),
    },
  },
  onWillExecute({ path }) {
    cancelledActions.add(path.actionId);
    return { ...refetchPieInDoubt({ path }), undo: () => cancelledActions.delete(path.actionId) };
  },
  onDidExecute: ({ bucketActionStats, balanceState }, { path }) =>
    PiesActions.updatePie(path.pieId, { action: bucketActionStats, balanceState }),
});

export const useCancelPieActionOrder = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'cancelPieActionOrder',
      method: 'DELETE',
      path: '/rest/autoinvest/v1/pies/:pieId/actions/:actionId/orders/:orderId',
      payload: { path: { ...action, orderId: z.int() } },
      response: z.object({ action: PieActionSchema, order: PieActionOrderSchema }),
      errors: {
        OrderAlreadyFinished: {
          schema: z.object({
            code: z.literal('BusinessException'),
            context: z.object({ type: z.literal('OrderAlreadyFinished'), order: PieActionOrderSchema }),
          }),
          handle: () => showAlert(translate('pie.order.already-finished')),
        },
      },
    },
  },
  onWillExecute({ path }) {
    cancelledOrders.add(path.orderId);
    return { ...refetchPieInDoubt({ path }), undo: () => cancelledOrders.delete(path.orderId) };
  },
  onDidExecute: (answer, { path }) => PiesActions.updatePie(path.pieId, { action: answer.action }),
});

/** What became of any pie's action. */
export const bucketActionsWsClient = createDirectClient({ events: { incoming: { 'bucket-actions': { schema: PieActionUpdateSchema } } } });

/** The orders of an action, by its id. */
export const pieActionOrdersWsClient = createRoomClient({
  events: { incoming: { 'pies-action-orders': { schema: z.array(PieActionOrderSchema) } } },
  room: { prefix: '/PIES-ACTION-ORDERS', emitJoinOrLeave: emitOnePerKey },
});
