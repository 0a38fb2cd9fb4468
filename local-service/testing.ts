type ControlName =
  | 'answer'
  | 'captcha'
  | 'card-payment'
  | 'clock'
  | 'comment'
  | 'delay'
  | 'event'
  | 'fate'
  | 'lose-answer'
  | 'message'
  | 'original'
  | 'price'
  | 'remove-message'
  | 'support-desk'
  | 'unanswered';
/** Makes happen what a customer can't: see features/controls.ts. */
export type Control = (name: ControlName, body: object) => Promise<Response>;

export const createControl =
  (getUrl: () => string): Control =>
  async (name, body) => {
    const headers = { 'Content-Type': 'application/json' };
    const answer = await fetch(`${getUrl()}/live/control/${name}`, { method: 'POST', headers, body: JSON.stringify(body) });
    if (!answer.ok) throw new Error(`The local service can’t do that: ${name} ${JSON.stringify(body)}`);
    return answer;
  };

export type RunningService = {
  url: string;
  control: Control;
  stop: () => Promise<unknown>;
};

/** A service of the test's own, on a free port. Its prices move only as time passes; `seed` chooses how. `clock`: what time it starts at. */
export async function startLocalService({ seed = 1, clock = '', catalogue = 0 } = {}): Promise<RunningService> {
  // Where the runner starts them: scripts/localServices.mjs.
  const services = process.env.LOCAL_SERVICES_URL!;
  const options = { SEED: String(seed), CLOCK: clock, CATALOGUE: String(catalogue) };
  const started = await fetch(services, { method: 'POST', body: JSON.stringify(options) });
  if (!started.ok) throw new Error('The local service didn’t start: see above');
  const url = await started.text();
  return {
    url,
    control: createControl(() => url),
    stop: () => fetch(services, { method: 'DELETE', body: url }),
  };
}
