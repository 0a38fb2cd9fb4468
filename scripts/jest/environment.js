const { format } = require('node:util');
const { TestEnvironment } = require('jest-environment-jsdom');

let services;
const openServices = async () => (await import('../localServices.mjs')).openServices(process.env.LOCAL_SERVICE_FILE);

/** A browser page whose requests are Node's own, with the page's cookies, as a browser would send them. Only failing tests print. */
module.exports = class extends TestEnvironment {
  printed = [];
  channels = [];

  handleTestEvent({ name, test }) {
    if (name !== 'test_done') return;
    const printed = this.printed.splice(0);
    if (test.errors.length > 0) process.stderr.write(printed.join(''));
  }

  /** The next file's page hears nothing of this one's. */
  async teardown() {
    for (const channel of this.channels.splice(0)) channel.close();
    await super.teardown();
  }

  async setup() {
    await super.setup();
    const { global, dom, printed, channels } = this;
    global.process.env.LOCAL_SERVICES_URL = await (services ??= openServices());
    for (const level of ['debug', 'log', 'info', 'warn', 'error']) {
      global.console[level] = (...values) => {
        const [, , caller] = new Error().stack.split('\n');
        printed.push(`${level}: ${format(...values)}\n${caller}\n`);
      };
    }
    for (const name of [
      'Headers',
      'Request',
      'Response',
      'FormData',
      'Blob',
      'File',
      'ReadableStream',
      'TextEncoder',
      'TextDecoder',
      'structuredClone',
    ]) {
      global[name] = globalThis[name];
    }
    global.BroadcastChannel = class extends BroadcastChannel {
      constructor(name) {
        super(name);
        // Else the run would never end.
        this.unref();
        channels.push(this);
      }
      postMessage(message) {
        if (channels.includes(this)) super.postMessage(message);
      }
    };
    Object.defineProperty(global, 'crypto', { value: globalThis.crypto, configurable: true });
    // Node's fetch refuses signals of another realm.
    global.AbortController = globalThis.AbortController;
    global.AbortSignal = globalThis.AbortSignal;
    global.fetch = async (input, init = {}) => {
      const url = String(input?.url ?? input);
      const headers = new Headers(init.headers ?? input?.headers);
      const cookies = /^https?:/.test(url) && init.credentials !== 'omit' ? await dom.cookieJar.getCookieString(url) : '';
      if (cookies) headers.set('cookie', cookies);
      const [answer] = await Promise.allSettled([fetch(input, { ...init, headers })]);
      // The test is over: whoever asked has nothing left to run on.
      if (!this.global) return new Promise(() => {});
      if (answer.status === 'rejected') throw answer.reason;
      const response = answer.value;
      for (const cookie of response.headers.getSetCookie()) await dom.cookieJar.setCookie(cookie, url);
      return response;
    };
  }
};
