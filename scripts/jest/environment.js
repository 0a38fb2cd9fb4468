const { TestEnvironment } = require('jest-environment-jsdom');

/** A browser page whose requests are Node's own, with the page's cookies, as a browser would send them. */
module.exports = class extends TestEnvironment {
  async setup() {
    await super.setup();
    const { global, dom } = this;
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
    // Keeps no test run from ending.
    global.BroadcastChannel = class extends BroadcastChannel {
      constructor(name) {
        super(name);
        this.unref();
      }
    };
    global.BroadcastChannel = class extends BroadcastChannel {
      constructor(name) {
        super(name);
        // Else the run would never end.
        this.unref();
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
      const response = await fetch(input, { ...init, headers });
      for (const cookie of response.headers.getSetCookie()) await dom.cookieJar.setCookie(cookie, url);
      return response;
    };
  }
};
