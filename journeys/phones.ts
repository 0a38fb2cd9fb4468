import { fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { everywhere } from './everywhere';
import type { System } from './phone/nativeModules';
import { drawPictures } from './phone/picture';
import { playOnPhone } from './phone/play';

const { AT_ONCE = availableParallelism(), SYSTEMS = 'android,ios' } = process.env;
const [serviceFile = '', ...names] = process.argv.slice(2);

/** This process is a phone. */
if (process.send) {
  const [name = '', system = ''] = names;
  await playOnPhone({ system: system as System, name, serviceFile, journey: everywhere[name]! }).catch((error: unknown) => {
    console.error(`✗ ${name} on ${system}\n`, error);
    process.exit(1);
  });
  process.exit();
}

const isWanted = (name: string) => names.length === 0 || names.includes(name);
const waiting = Object.keys(everywhere)
  .filter(isWanted)
  .flatMap((name) => SYSTEMS.split(',').map((system: string) => ({ name, system })));
let [passed, failed] = [0, 0];
let drawing = Promise.resolve();
const playNext = async () => {
  for (let next = waiting.shift(); next; next = waiting.shift()) {
    const { name, system } = next;
    const startedAt = Date.now();
    const phone = fork(process.argv[1]!, [serviceFile, name, system]);
    const code = await new Promise((resolve) => phone.on('exit', resolve));
    if (code === 0) console.log(`✓ ${name} on ${system} (${Date.now() - startedAt} ms)`);
    if (code === 0) passed++;
    else failed++;
    // They help to understand; nobody's journey fails for them.
    drawing = drawing.then(() => drawPictures(`${name}-${system}`)).catch(console.error);
  }
};
await Promise.all(Array.from({ length: Number(AT_ONCE) }, playNext));
await drawing;
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed > 0 || passed === 0 ? 1 : 0);
