import { execFileSync } from 'node:child_process';
import { readFileSync, readdirSync } from 'node:fs';
import { Script } from 'node:vm';
import { createPhone } from '../journeys/phone/phone';

const FOLDER = 'dist/phoneStart';

type Define = (factory: (...args: unknown[]) => void, ...rest: unknown[]) => void;

/** How much code a phone runs before it shows the form to log in with. No phone is here to say how long that takes. */
export async function run() {
  execFileSync('expo', ['export', '--platform', 'android', '--no-bytecode', '--output-dir', FOLDER], {
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    stdio: 'ignore',
  });
  const folder = `${FOLDER}/_expo/static/js/android`;
  const bundle = new Script(readFileSync(`${folder}/${readdirSync(folder)[0]}`, 'utf8'));

  let [modules, bytes] = [0, 0];
  const phone = createPhone({ system: 'android', onFault() {} });
  // What is measured has the animation library as phones run it.
  Reflect.deleteProperty(phone.globals, 'jest');
  let define: Define;
  Object.defineProperty(phone.globals, '__d', {
    set(next: Define) {
      define = next;
    },
    get:
      (): Define =>
      (factory, ...rest) =>
        define(
          (...args) => {
            modules += 1;
            bytes += factory.toString().length;
            factory(...args);
          },
          ...rest,
        ),
  });
  const before = await new Promise<{ modules: number; bytes: number }>((resolve, reject) => {
    setTimeout(() => reject(new Error('The form to log in with never came')), 30_000);
    const { createNode } = phone.manager;
    phone.manager.createNode = (...view) => {
      if (view[3]?.text === 'Log in') resolve({ modules, bytes });
      return createNode(...view);
    };
    phone.run(bundle);
  });
  phone.end();
  // Of these React Native is 235 modules (440 kB), the animation library 165 (380), schemas 25 (195), the other libraries some 330 (540).
  return [
    { name: 'modules that a phone runs before it shows the form to log in with', value: before.modules, aim: 1215 },
    { name: 'their kB', value: before.bytes / 1000, aim: 2240 },
  ];
}
