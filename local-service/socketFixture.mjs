// The socket service in a process of its own, for a test that gives it orders and hears what reached it.
import { createServer } from 'node:http';
import { z } from 'zod';
import { createSocketService } from './socket.ts';

const server = createServer();
const service = createSocketService(server, {
  identify(cookie = 'customer=1', subSystem) {
    const id = /customer=(\d+)/.exec(cookie)?.[1];
    return id && { customer: { id: Number(id) }, subSystem };
  },
});

// The test's clock hurries: by it the client would soon take a quiet connection for a dead one.
service.io.engine.opts.pingTimeout = 5 * 60_000;

const events = { incoming: { eqs: { schema: z.string() }, news: { schema: z.string() } } };
const describeRoom = (prefix) => ({ prefix, events });

service.onJoin(describeRoom('eqs'), (connection, tickers) => {
  for (const ticker of tickers) connection.emit({ events }, 'eqs', `QR|${ticker}|1.5|1.6|1`);
});

let isInTrouble = false;

const orders = {
  /** Every connection is accepted, and closed. */
  setInTrouble: (value) => (isInTrouble = value),
  emitToRoom: (prefix, ...rest) => service.emitToRoom(describeRoom(prefix), ...rest),
  emitToCustomer: (id, ...rest) => service.emitToCustomer(id, { events }, ...rest),
  closeConnections: service.closeConnections,
  /** Whatever it is, to everyone. */
  emitUnchecked: (...message) => service.io.of('/live').emit(...message),
  emitQuotes(subSystem, event, count, tickers, from = 0) {
    for (let i = from; i < from + count; i++) service.io.of(subSystem).emit(event, `QR|T${i % tickers}|${i}.1|${i}.2|1700000000000`);
  },
  /** As when the network breaks off. */
  drop: () => service.io.of('/live').sockets.forEach((socket) => socket.conn.close(true)),
};
process.on('message', ([order, ...values]) => orders[order](...values));

for (const name of ['/live', '/demo']) {
  service.io.of(name).on('connection', (socket) => {
    const { customer, subSystem } = socket.data.session;
    process.send(['connected', customer.id, subSystem, socket.handshake.query.dUUID]);
    socket.onAny((...message) => process.send(message));
    if (isInTrouble) socket.conn.close(true);
  });
}
server.listen(0, () => process.send(['listening', server.address().port]));
