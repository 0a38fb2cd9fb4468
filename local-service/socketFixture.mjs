// The socket service in a process of its own, for a test that tells it what to do and hears what reached it.
import { createServer } from 'node:http';
import { z } from 'zod';
import { createSocketService } from './socket.ts';

const server = createServer();
const service = createSocketService(server, {
  identify(cookie, subSystem) {
    const id = /customer=(\d+)/.exec(cookie ?? '')?.[1];
    return id && { customer: { id: Number(id) }, subSystem };
  },
});
const describeRoom = (prefix) => ({ prefix, events: { incoming: { [prefix.replace('/', '').toLowerCase()]: { schema: z.string() } } } });

const orders = {
  emitToRoom: (prefix, ...rest) => service.emitToRoom(describeRoom(prefix), ...rest),
  emitToCustomer: (id, event, payload) => service.emitToCustomer(id, { events: { incoming: {} } }, event, payload),
  closeConnections: service.closeConnections,
  /** As when the network breaks off. */
  drop: () => service.io.engine.clients && Object.values(service.io.engine.clients).forEach((client) => client.close(true)),
};
process.on('message', ([order, ...values]) => {
  try {
    orders[order](...values);
  } catch (error) {
    process.send(['refused', error.message]);
  }
});

for (const name of ['/live', '/demo']) {
  service.io.of(name).on('connection', (socket) => {
    const { customer, subSystem } = socket.data.session;
    process.send(['connected', customer.id, subSystem, socket.handshake.query.dUUID]);
    socket.onAny((...message) => process.send(message));
  });
}
server.listen(0, () => process.send(['listening', server.address().port]));
