import { AssetOrderProgressSchema } from '@/core/schemas/orders';
import { createRoomClient } from '@/core/socket/createRoomClient';
import { emitWholeRoom } from '@/core/socket/joinProtocols';

/** What becomes of the account's orders. Nobody is told again what happened while they weren't in the room. */
export const assetOrdersProgressWsClient = createRoomClient({
  events: { incoming: { 'order-progress': { schema: AssetOrderProgressSchema } } },
  room: { prefix: '/OP', emitJoinOrLeave: emitWholeRoom },
});
