export type RunningService = {
  url: string;
  /** Makes happen what a customer can't: see features/controls.ts. */
  control: (
    name:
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
      | 'unanswered',
    body: object,
  ) => Promise<Response>;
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
  const headers = { 'Content-Type': 'application/json' };
  return {
    url,
    control: (name, body) => fetch(`${url}/live/control/${name}`, { method: 'POST', headers, body: JSON.stringify(body) }),
    stop: () => fetch(services, { method: 'DELETE', body: url }),
  };
}
