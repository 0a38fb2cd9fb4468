import { spawn } from 'node:child_process';
import { once } from 'node:events';

export type RunningService = {
  url: string;
  /** Makes happen what a customer can't: see features/controls.ts. */
  control: (
    name:
      | 'answer'
      | 'captcha'
      | 'card-payment'
      | 'comment'
      | 'delay'
      | 'event'
      | 'lose-answer'
      | 'message'
      | 'original'
      | 'price'
      | 'remove-message'
      | 'support-desk'
      | 'unanswered',
    body: object,
  ) => Promise<Response>;
  /** Until it has ended: it would keep the test's worker alive. */
  stop: () => Promise<unknown>;
};

/** A service of the test's own, on a free port. Its prices move only as time passes; `seed` chooses how. `clock`: what time it starts at. */
export function startLocalService({ seed = 1, clock = '' } = {}): Promise<RunningService> {
  const file = process.env.LOCAL_SERVICE;
  if (!file) throw new Error('The local service is built by the test runner: see scripts/jest/globalSetup.js');
  const child = spawn(process.execPath, ['--enable-source-maps', file], {
    env: { ...process.env, PORT: '0', SEED: String(seed), CLOCK: clock, MARKETS: 'open', ENDS_WITH: 'stdin' },
    stdio: ['pipe', 'pipe', 'inherit'],
  });
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('exit', (code) => reject(new Error(`The local service ended with ${code}`)));
    child.stdout.on('data', (chunk: Buffer) => {
      const url = /http:\/\/\S+/.exec(chunk.toString())?.[0];
      if (!url) return;
      const headers = { 'Content-Type': 'application/json' };
      resolve({
        url,
        control: (name, body) => fetch(`${url}/live/control/${name}`, { method: 'POST', headers, body: JSON.stringify(body) }),
        stop() {
          const end = once(child, 'exit');
          child.kill();
          return end;
        },
      });
    });
  });
}
