// Local services for tests and measurements, each with a memory of its own. All start in one program: to load it anew takes a second.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'node:http';
import { createRequire } from 'node:module';
import { text } from 'node:stream/consumers';
import { fileURLToPath } from 'node:url';

const itself = fileURLToPath(import.meta.url);

/** Returns where they are started and ended (local-service/testing.ts). `file`: the service, as a function. It all ends with whoever calls this. */
export async function openServices(file) {
  const program = spawn(process.execPath, ['--enable-source-maps', '--expose-gc', itself, file], {
    env: { ...process.env, PORT: '0', MARKETS: 'open' },
    stdio: ['pipe', 'pipe', 'inherit'],
  });
  const [url] = await once(program.stdout, 'data');
  program.stdout.resume();
  for (const handle of [program, program.stdin, program.stdout]) handle.unref();
  return String(url).trim();
}

const ownGlobals = new Set(Reflect.ownKeys(globalThis));

async function start(load, options) {
  Object.assign(process.env, options);
  const timers = new Set();
  const connections = new Set();
  const keepTimer =
    (set, isOnce) =>
    (work, ...more) => {
      const timer = set(
        (...values) => {
          if (isOnce) timers.delete(timer);
          work(...values);
        },
        ...more,
      );
      timers.add(timer);
      return timer;
    };
  const { server } = load(keepTimer(setTimeout, true), keepTimer(setInterval));
  server.on('connection', (connection) => {
    connections.add(connection);
    connection.on('close', () => connections.delete(connection));
  });
  await once(server, 'listening');
  const end = () => {
    for (const timer of timers) clearTimeout(timer);
    server.close();
    for (const connection of connections) connection.destroy();
    // What libraries leave there would keep each service in memory.
    for (const key of Reflect.ownKeys(globalThis)) if (!ownGlobals.has(key)) Reflect.deleteProperty(globalThis, key);
  };
  return { url: `http://localhost:${server.address().port}`, end };
}

if (process.argv[1] === itself) {
  const require = createRequire(import.meta.url);
  const running = new Map();
  // Whoever uses it must notice.
  process.on('uncaughtException', (error) => {
    console.error(error);
    for (const end of running.values()) end();
  });
  const listener = createServer(async (request, respond) => {
    const said = await text(request);
    if (request.method === 'DELETE') {
      running.get(said)?.();
      running.delete(said);
      respond.end();
      return gc();
    }
    try {
      const { url, end } = await start(require(process.argv[2]), JSON.parse(said));
      running.set(url, end);
      respond.end(url);
    } catch (error) {
      console.error(error);
      respond.writeHead(500).end();
    }
  });
  listener.listen(0, '127.0.0.1', () => console.log(`http://localhost:${listener.address().port}`));
  process.stdin.on('close', () => process.exit()).resume();
}
