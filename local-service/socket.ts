import type { Server as HttpServer } from 'node:http';
import { Server } from 'socket.io';
import type { z } from 'zod';
import type { SubSystem } from '@/core/schemas/accountKinds';

type Events = Record<string, { schema: z.ZodType }>;
/** The client's own declaration: what leaves here is checked by the schema that reads it there. */
type DirectClient<Incoming extends Events> = { events: { incoming: Incoming } };
type RoomClient<Incoming extends Events> = DirectClient<Incoming> & { prefix: string };

type Emit = <Incoming extends Events, Name extends keyof Incoming & string>(
  client: DirectClient<Incoming>,
  event: Name,
  payload: z.input<Incoming[Name]['schema']>,
) => void;

export type Connection<Session> = {
  /** With which it was opened. */
  session: Session;
  /** By which the client calls the service, for the addresses that it is sent. */
  host: string;
  /** The keys joined in a room, none for the room as a whole. Absent while the room isn't joined. */
  getJoined: (room: { prefix: string }) => ReadonlySet<string> | undefined;
  emit: Emit;
  close: () => void;
};

/** Rooms in which every message names all that is wanted from now on. */
const fullSetRooms = new Set(['/EQP', '/POS', '/CRP']);

/** The realtime socket of the service: who is connected, what they joined, and sending to just those. */
export function createSocketService<Session extends { customer: { id: number } }>(
  httpServer: HttpServer,
  {
    identify,
  }: { identify: (cookieHeader: string | undefined, subSystem: SubSystem, accountId: number | undefined) => Session | undefined },
) {
  // Who hears no ping knows soon that the connection is dead, and that prices may have changed.
  const io = new Server(httpServer, { transports: ['websocket'], serveClient: false, pingInterval: 5000, pingTimeout: 8000 });
  const connections = new Set<Connection<Session>>();
  const connectListeners: ((connection: Connection<Session>) => void)[] = [];
  const joinListeners: { prefix: string; call: (connection: Connection<Session>, keys: string[]) => void }[] = [];

  for (const subSystem of ['LIVE', 'DEMO'] as const) {
    const space = io.of(`/${subSystem.toLowerCase()}`);
    space.use((socket, next) => {
      const { accountId } = socket.handshake.auth as { accountId?: string };
      socket.data.session = identify(socket.handshake.headers.cookie, subSystem, accountId ? Number(accountId) : undefined);
      next(socket.data.session ? undefined : new Error('NotLoggedIn'));
    });
    space.on('connection', (socket) => {
      const rooms = new Map<string, Set<string>>();
      const connection: Connection<Session> = {
        session: socket.data.session,
        host: socket.handshake.headers.host ?? '',
        getJoined: ({ prefix }) => rooms.get(prefix),
        emit(client, event, payload) {
          client.events.incoming[event]?.schema.parse(payload);
          socket.emit(event as string, payload);
        },
        close: () => void socket.disconnect(true),
      };
      connections.add(connection);
      for (const tell of connectListeners) tell(connection);
      socket.on('disconnect', () => connections.delete(connection));

      // "s-qs" [keys] or "s" "/EQP" [keys] to join, "us" to leave.
      socket.onAny((name: string, ...values: unknown[]) => {
        const [, action, suffix] = /^(u?s)(?:-(.+))?$/.exec(name) ?? [];
        const [prefix, keys = []] = (suffix ? [suffix, ...values] : values) as [string, string[]?];
        const joined = rooms.get(prefix);
        if (action === 's') {
          rooms.set(prefix, new Set(fullSetRooms.has(prefix) ? keys : [...(joined ?? []), ...keys]));
          for (const listener of joinListeners) if (listener.prefix === prefix) listener.call(connection, keys);
        } else if (action === 'us') {
          for (const key of keys) joined?.delete(key);
          if (!joined?.size) rooms.delete(prefix);
        }
      });
    });
  }

  return {
    io,
    connections: connections as ReadonlySet<Connection<Session>>,

    /** Reaches those who joined the key; with null, everyone in the room. */
    emitToRoom<Incoming extends Events, Name extends keyof Incoming & string>(
      room: RoomClient<Incoming>,
      key: string | null,
      event: Name,
      payload: z.input<Incoming[Name]['schema']>,
    ): void {
      for (const connection of connections) {
        const joined = connection.getJoined(room);
        if (joined && (key === null || joined.has(key))) connection.emit(room, event, payload);
      }
    },

    emitToCustomer<Incoming extends Events, Name extends keyof Incoming & string>(
      customerId: number,
      client: DirectClient<Incoming>,
      event: Name,
      payload: z.input<Incoming[Name]['schema']>,
    ): void {
      for (const connection of connections) {
        if (connection.session.customer.id === customerId) connection.emit(client, event, payload);
      }
    },

    /** To send what every connection begins with. */
    onConnect: (tell: (connection: Connection<Session>) => void): void => void connectListeners.push(tell),

    /** Called with the keys of every join, to send what the room starts with. */
    onJoin(room: { prefix: string }, call: (connection: Connection<Session>, keys: string[]) => void): void {
      joinListeners.push({ prefix: room.prefix, call });
    },

    closeConnections(customerId: number): void {
      for (const connection of [...connections]) if (connection.session.customer.id === customerId) connection.close();
    },
  };
}
