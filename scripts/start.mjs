#!/usr/bin/env node
// `npm start`: the local service and the app in a browser, both following changes of the code.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { connect } from 'node:net';
import { stop as endBundler } from 'esbuild';
import { bundle } from './run.mjs';

const appPort = process.env.APP_PORT ?? '8081';
/** Where the app looks for it. */
const servicePort = '4010';
const children = new Set();

function start(command, args, env = {}) {
  const child = spawn(command, args, { stdio: 'inherit', env: { ...process.env, ...env } });
  children.add(child);
  child.on('exit', () => children.delete(child));
  return child;
}

function stop() {
  for (const child of children) child.kill();
  void endBundler();
  process.exit();
}
process.on('SIGINT', stop).on('SIGTERM', stop);
// Who ends npm by its process id ends only npm.
const npm = process.ppid;
if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === npm || stop(), 1000);

async function isTaken(port) {
  const connection = connect(port, 'localhost');
  const isAnswered = await once(connection, 'connect').then(
    () => true,
    () => false,
  );
  connection.destroy();
  return isAnswered;
}
if (await isTaken(servicePort)) {
  console.error(`Port ${servicePort} is taken, where the app looks for its local service. Is another "npm start" running? End it first.`);
  process.exit(1);
}
if (await isTaken(appPort)) {
  console.error(`Port ${appPort} is taken. Choose another one for the app: APP_PORT=${Number(appPort) + 1} npm start`);
  process.exit(1);
}

let service;
await bundle('local-service/main.ts', {
  onRebuild(file) {
    service?.kill();
    service = start(process.execPath, ['--enable-source-maps', file], { PORT: servicePort });
  },
});

// Others in the network are answered only if they were told this machine's address.
const isAlone = !process.env.EXPO_PUBLIC_LOCAL_HOST;
start('expo', ['start', '--web', '--port', appPort, ...(isAlone ? ['--localhost'] : [])], {
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  // An emulator calls this machine by another name, which would be refused without it.
  ...(isAlone && { REACT_NATIVE_PACKAGER_HOSTNAME: 'localhost' }),
}).on('exit', stop);

const page = `http://localhost:${appPort}`;
for (;;) {
  const html = await fetch(page).then(
    (response) => response.text(),
    () => '',
  );
  const script = /<script src="([^"]+)"/.exec(html)?.[1];
  if (script) {
    // Builds the bundle now, so that the page opens at once.
    await fetch(new URL(script.replaceAll('&amp;', '&'), page)).then((response) => response.text());
    break;
  }
  await new Promise((resolve) => setTimeout(resolve, 300));
}
console.log(`\nOpen ${page} and log in as ada@example.com with the password "Practice-1".`);
