import { readFileSync } from 'node:fs';
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { SubSystem } from '@/core/schemas/accountKinds';
import { SkipCaptchaSiteKey, useAppConfig } from '@/features/authentication/useAppConfig';
import { type Service, sendPage } from '../service';

const getWidget = createEndpoint({
  access: 'read',
  route: { name: 'getCaptchaWidget', method: 'GET', path: '/captcha/widget.js', payload: {} },
});

const getFrame = createEndpoint({ access: 'read', route: { name: 'getFrame', method: 'GET', path: '/frame-host', payload: {} } });

/** Stands in for the outside service's widget: "quiet" finds out by itself who is a person, "asking" wants to be pressed. */
const widget = `{
  const widgets = [];
  const solve = ({ callback }) => setTimeout(() => callback('practice-' + Math.random().toString(36).slice(2)), 100);
  const start = ({ element, options }) => {
    element.textContent = '';
    if (options.sitekey === 'quiet') return solve(options);
    if (options.appearance !== 'always') return options['before-interactive-callback']();
    const button = element.appendChild(document.createElement('button'));
    button.textContent = 'I am a person';
    button.style = 'width: 100%; height: 65px; font: 17px sans-serif';
    button.onclick = () => { button.disabled = true; solve(options); };
  };
  window.turnstile = {
    render: (selector, options) => {
      const widget = { element: document.querySelector(selector), options };
      start(widget);
      return widgets.push(widget) - 1;
    },
    reset: (id) => start(widgets[id]),
  };
  window[new URL(document.currentScript.src).searchParams.get('onload')]();
}`;

const chooseCaptcha = createEndpoint({
  access: 'write',
  route: { name: 'captcha', method: 'POST', path: '/control/captcha', payload: { body: z.object({ siteKey: z.string() }) } },
});

/** Which captcha a log-in takes: quiet, asking or none. */
let siteKey = process.env.CAPTCHA ?? SkipCaptchaSiteKey;
const used = new Set<string>();

export function answerCaptcha(service: Service): void {
  service.answerAnyone(useAppConfig, ({ headers }) => ({
    tst: { timeoutMs: 5000, siteKey: String(headers['x-reriva-tst-test-config'] ?? siteKey) },
  }));
  service.answerAnyone(getWidget, ({ respond }) => {
    respond.writeHead(200, { 'Content-Type': 'text/javascript' }).end(widget);
  });
  service.answerAnyone(getFrame, (request) => sendPage(request, readFileSync('frame-host/index.html', 'utf8')));
  service.answerAnyone(chooseCaptcha, ({ body }) => void (siteKey = body.siteKey));
}

/** Each token is good for one log-in, which may go on to the other sub-system. */
export function acceptCaptchaToken(token: unknown, subSystem: SubSystem): boolean {
  if (siteKey === SkipCaptchaSiteKey) return true;
  if (typeof token !== 'string' || !token.startsWith('practice-') || used.has(token + subSystem)) return false;
  used.add(token + subSystem);
  return true;
}
