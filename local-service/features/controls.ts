import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import { plugsWsClient } from '@/features/promotions/plugsWsClient';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { accountProgressWsClient } from '@/store/onboarding/accountProgress';
import { FateSchema } from '../fates';
import type { Service } from '../service';

const declare = <Body extends z.ZodType>(name: string, body: Body) =>
  createEndpoint({ access: 'write', route: { name, method: 'POST', path: `/control/${name}`, payload: { body } } });

const delayAnswers = declare('delay', z.object({ path: z.string(), ms: z.number() }));
const fixAnswer = declare('answer', z.object({ path: z.string(), status: z.number().optional(), body: z.unknown() }));
const loseAnswer = declare('lose-answer', z.object({ path: z.string(), status: z.number().optional() }));
const sendEvent = declare('event', z.object({ customerId: z.number(), event: z.string(), payload: z.unknown() }));
const movePrice = declare('price', z.object({ ticker: z.string(), price: z.number().positive() }));
const setClock = declare('clock', z.object({ time: z.iso.datetime() }));
const chooseFate = declare('fate', FateSchema);
const findUnanswered = declare('unanswered', z.array(z.object({ method: z.string(), path: z.string() })));

/** For tests alone: what a customer can't make happen. */
export function answerControls(service: Service): void {
  /** Whatever is asked below that path is answered as of now, and arrives so much later. 0 ends it. */
  service.answerAnyone(delayAnswers, ({ body }) => void service.delays.set(body.path, body.ms));

  /** Whatever is asked below that path gets this answer. Without a status it ends. */
  service.answerAnyone(fixAnswer, ({ body: { path, status, body } }) => {
    if (status) service.fixedAnswers.set(path, { status, body });
    else service.fixedAnswers.delete(path);
  });

  /** Whatever is written below that path is done, and answered with that status all the same. Without one it ends. */
  service.answerAnyone(loseAnswer, ({ body: { path, status } }) => {
    if (status) service.lostAnswers.set(path, status);
    else service.lostAnswers.delete(path);
  });

  /** It goes on from that time. What is due by then comes within a second. */
  service.answerAnyone(setClock, ({ body }) => service.setClock(Date.parse(body.time)));

  /** How the next one of a kind ends. */
  service.answerAnyone(chooseFate, ({ body }) => void service.fates.push(FateSchema.parse(body)));

  /** Which of the client's requests nobody answers. */
  service.answerAnyone(findUnanswered, ({ body }) => body.filter((route) => !service.canAnswer(route)));

  /** An instrument trades around that price from now on. */
  service.answerAnyone(movePrice, ({ body: { ticker, price } }) => service.market.movePrice(ticker, price));

  /** The customer's clients hear of it, and the service keeps to it. */
  service.answerAnyone(sendEvent, ({ body: { customerId, event, payload } }) => {
    const customer = service.customers.find(({ id }) => id === customerId);
    if (event === 'account-ready-to-trade') {
      const { account: change } = payload as { account: { id: number; readyToTrade: boolean } };
      for (const account of customer?.accounts ?? []) if (account.id === change.id) account.readyToTrade = change.readyToTrade;
    }
    if (event === 'session-expired') {
      for (const session of service.sessions.values()) if (session.customer === customer) service.sessions.delete(session.id);
    }
    const clients = [customerWsClient, accountProgressWsClient, paymentsWsClient, plugsWsClient];
    const client = clients.find(({ events }) => event in events.incoming);
    if (client)
      service.socket.emitToCustomer(customerId, client as typeof customerWsClient, event as 'session-expired', payload as 'invalid');
  });
}
