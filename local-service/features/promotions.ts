import { readFileSync } from 'node:fs';
import type { z } from 'zod';
import { Time } from '@/core/util/time';
import { useDeactivatePlug } from '@/features/promotions/plugEndpoints';
import type { PlugLocation } from '@/features/promotions/plugSchemas';
import { plugsWsClient } from '@/features/promotions/plugsWsClient';
import { type PromoResponseSchema, useApplyPromoCode, usePromoCodeRewardInfo } from '@/features/promotions/promoCodeEndpoints';
import type { Account, Customer } from '../customers';
import { createNewcomer } from '../newcomers';
import { priceOrder } from '../orderCosts';
import { placeOrder } from '../orders';
import { createPlugs, planet } from '../promotions';
import { Refusal, type Service, sendPage } from '../service';
import { toEndpoint } from './documents';
import { getInterestState } from './interest';
import { sendMessage } from './messages';

type Response = z.input<typeof PromoResponseSchema>;

/** A free share is kept so long. */
const KEPT = 30 * Time.DAY;
/** A share that is given away while its market is closed arrives once that opens. */
const FREE_SHARE = 'ALDR_EQ';
const FREE_CASH = 10;
const PROMOTED_RATE = 0.055;
const PROMOTED_DAYS = 180;
/** What a reward asks for. */
const LEAST_INVESTED = 100;
const LEAST_PAYMENTS = 5;

const money = (amount: number) => ({ amount, currency: 'GBP' });
const share = { rewardType: 'share', rewardStatus: 'accepted', context: { instrumentCode: FREE_SHARE } };
const cash = { rewardType: 'cash', rewardStatus: 'accepted', context: { amount: money(FREE_CASH) } };

/** What becomes of each code. The README lists them. */
function getOutcome(code: string, now: number): Response | undefined {
  const toDay = (days: number) => ({ date: new Date(now + days * Time.DAY).toISOString().slice(0, 10), format: '1 January' });
  const deadline = toDay(14);
  const owned = { ...share, context: { ...share.context, sellableFrom: toDay(KEPT / Time.DAY) } };
  const later = (triggerType: string) =>
    ({
      ...share,
      status: 'NotEligibleYet',
      triggerType,
      context: { deadline, amount: money(LEAST_INVESTED), count: LEAST_PAYMENTS },
    }) as const;
  const outcomes: Record<string, Response> = {
    HARVEST26: { programType: 'PromoCodes', status: 'BonusAttributed', ...owned },
    TENNER: { programType: 'PromoCodes', status: 'BonusAttributed', ...cash },
    FIRSTSTEP: { programType: 'PromoCodes', ...later('first-deposit') },
    HUNDRED: { programType: 'PromoCodes', ...later('minimum-investment') },
    FIVETIMES: { programType: 'PromoCodes', ...later('cards-transactions') },
    INVESTONLY: { programType: 'PromoCodes', status: 'BonusAttributed', ...owned },
    RATEUP: {
      programType: 'PromoInterest',
      status: 'BonusAttributed',
      context: { rate: { percentage: PROMOTED_RATE }, deadline: toDay(PROMOTED_DAYS) },
    },
    RATELATER: { programType: 'PromoInterest', status: 'NotEligibleYet', context: { rate: { percentage: PROMOTED_RATE }, deadline } },
    FRIEND: { programType: 'Referrals', status: 'BonusAttributed', ...owned },
    FRIENDLATER: { programType: 'Referrals', ...later('first-deposit') },
    FRIENDISA: {
      programType: 'Referrals',
      status: 'BonusAttributedOtherAccount',
      ...share,
      context: { ...share.context, account: 'Stocks ISA' },
    },
    FRIENDLESS: { programType: 'Referrals', status: 'NoAvailableInstrument', context: {} },
    FRIENDLY: { programType: 'Referrals', status: 'SuspiciousAccount', context: {} },
  };
  return Object.hasOwn(outcomes, code) ? outcomes[code] : undefined;
}

const isaLimits: Record<string, number> = { ISAFULL: 0, ISANEARLY: 12.5 };

const endedOffers = new WeakMap<Customer, Set<string>>();
/** Somebody has turned it down, or taken it up. */
export function endOffer({ socket }: Service, customer: Customer, name: string, location: PlugLocation): void {
  endedOffers.set(customer, new Set(endedOffers.get(customer)).add(name));
  socket.emitToCustomer(customer.id, plugsWsClient, 'plug-deleted', { name, location });
}

export function answerPromotions(service: Service): void {
  const { ledger, now } = service;
  const offered = createNewcomer(221, 'Uma', 'Lindholm', 'EQUITY');
  const verified = { status: 'VERIFIED' as const, expiresSoon: false };
  const rewarded = createNewcomer(222, 'Jett', 'Moran', 'EQUITY', {
    activationState: { status: 'PENDING_ACTIVATION', idProvider: null, documents: { id: verified, poa: verified } },
    progress: {
      steps: [
        { name: 'DEPOSIT', completed: true, additionalDetails: { pending: false, averageMinutesToComplete: 1 } },
        { name: 'FREE_SHARE', completed: false, additionalDetails: { expiryDate: new Date(now() + 9 * Time.DAY).toISOString() } },
      ],
      emailVerificationStatus: 'VERIFIED',
    },
  });
  service.customers.push(offered, rewarded);
  ledger.write({ accountId: offered.accounts[0]!.id, at: now() - Time.DAY, kind: 'deposit', currency: 'GBP', cents: 25_000 });

  service.socket.onConnect(({ session: { customer }, host, emit }) => {
    const { plugs, locationConfigurations } = createPlugs(host, now());
    const isLeft = ({ name }: (typeof plugs)[number]) => !endedOffers.get(customer)?.has(name);
    emit(plugsWsClient, 'plug-sync-v3', { plugs: customer === offered ? plugs.filter(isLeft) : [], locationConfigurations });
  });
  service.answer(useDeactivatePlug, ({ customer, query }) =>
    endOffer(service, customer, query.get('name') ?? '', query.get('location') as PlugLocation),
  );

  service.answerAnyone(toEndpoint('/promo-terms'), (request) => {
    sendPage(
      request,
      `<!doctype html><meta name="viewport" content="width=device-width"><title>Rewards</title>
<body style="font: 17px/1.5 sans-serif; margin: 20px"><h1>Rewards</h1>
<p>Each code counts once. A free share is yours at once, and can be sold after 30 days.</p>`,
    );
  });
  service.answerAnyone(toEndpoint('/stories/:name'), ({ path, query, respond }) => {
    const { name = '' } = path as Record<string, string>;
    if (name !== 'planet.svg' && !/^(gift|coins)_small_(light|dark)\.svg$/.test(name)) throw new Refusal(404, { code: 'NotFound' });
    const drawing = name === 'planet.svg' ? planet : readFileSync(`assets/pictures/${name}`, 'utf8');
    // In a banner the cross has the upper right corner.
    const picture = query.has('banner') ? drawing.replace(/width=.*?viewBox="[^"]*"/, 'viewBox="0 -60 310 283"') : drawing;
    respond.writeHead(200, { 'Content-Type': 'image/svg+xml' }).end(picture);
  });

  const used = new Map<Customer, Set<string>>();
  service.answer(useApplyPromoCode, async ({ customer, account, body: { promoCode } }) => {
    const code = promoCode.trim().toUpperCase();
    const stockIsaRemainingLimit = Object.hasOwn(isaLimits, code) ? isaLimits[code] : undefined;
    if (stockIsaRemainingLimit !== undefined) {
      throw new Refusal(409, { code: 'BusinessException', context: { type: 'DepositsLimitReached' }, stockIsaRemainingLimit });
    }
    let outcome = getOutcome(code, now());
    // No other account gets one, least of all a practice account.
    const invest = [account, ...customer.accounts].find(({ type, tradingType }) => type === 'LIVE' && tradingType === 'EQUITY');
    if (outcome?.programType === 'PromoCodes' && account !== invest) outcome = { ...outcome, status: 'SwitchToInvestRequired' };
    if (outcome?.programType === 'Referrals' && !invest) outcome = getOutcome('FRIENDLESS', now());
    if (!outcome) throw new Refusal(404, { code: 'VoucherNotFound' });
    const codes = used.get(customer) ?? new Set();
    if (codes.has(code)) throw new Refusal(409, { code: 'VoucherUsed' });
    if (outcome.status !== 'SwitchToInvestRequired') used.set(customer, codes.add(code));
    const earning = account.type === 'LIVE' ? account : (invest ?? account);
    if (outcome.status === 'BonusAttributed' && outcome.programType === 'PromoInterest') raiseInterest(earning);
    else if (outcome.status === 'BonusAttributed') await give(invest!, outcome);
    if (outcome.status === 'NotEligibleYet' && outcome.programType === 'PromoInterest') {
      promises.push({ account: earning, trigger: 'first-deposit', since: now(), isInterest: true });
    }
    if (outcome.status === 'NotEligibleYet' && outcome.triggerType)
      promises.push({ account: invest!, trigger: outcome.triggerType, since: now() });
    if (outcome.programType !== 'Referrals' || outcome.status !== 'BonusAttributed' || account === invest) return outcome;
    return { ...outcome, status: 'BonusAttributedOtherAccount' as const, context: { ...outcome.context, account: 'Invest account' } };
  });

  /** What somebody gets once they have done their part. */
  const promises: { account: Account; trigger: string; since: number; isInterest?: true }[] = [];
  promises.push({ account: rewarded.accounts[0]!, trigger: 'minimum-investment', since: now() });
  const isEarned = ({ account, trigger, since }: (typeof promises)[number]): boolean => {
    const own = ledger.entries(account.id).filter(({ at }) => at >= since);
    const bought = own.reduce((sum, { kind, cents }) => sum + (kind === 'buy' ? -cents / 100 : 0), 0);
    if (trigger === 'minimum-investment') return bought >= LEAST_INVESTED;
    if (trigger === 'cards-transactions') return own.filter(({ kind, cents }) => kind === 'card' && cents < 0).length >= LEAST_PAYMENTS;
    return own.some(({ kind }) => kind === 'deposit');
  };
  ledger.onWrite(({ accountId }) => {
    for (const promise of promises.filter(({ account }) => account.id === accountId)) {
      if (!isEarned(promise)) continue;
      promises.splice(promises.indexOf(promise), 1);
      if (promise.isInterest) {
        raiseInterest(promise.account);
        continue;
      }
      // Once what earned it has been booked as a whole.
      const customer = service.customers.find(({ accounts }) => accounts.includes(promise.account))!;
      const tell = () => sendMessage(service, customer, 'reward-arrived', undefined, { accountId, type: 'check' });
      setTimeout(() => void give(promise.account, share).then(tell), 0);
      const step = promise.account === rewarded.accounts[0] && rewarded.progress?.steps.find(({ name }) => name === 'FREE_SHARE');
      if (step) step.completed = true;
    }
  });

  const raiseInterest = (account: Account) =>
    (getInterestState(service, account).promotion = {
      rate: PROMOTED_RATE,
      since: now(),
      expiryDate: new Date(now() + PROMOTED_DAYS * Time.DAY).toISOString(),
    });

  /** Money, or what one share costs and then the share. */
  async function give(account: Account, { rewardType }: Pick<Response, 'rewardType'>): Promise<void> {
    const { id: accountId, currencyCode: currency } = account;
    const price = service.market.getPrice(FREE_SHARE)?.ask ?? 0;
    const isShare = rewardType === 'share';
    const worth = isShare ? priceOrder({ ticker: FREE_SHARE, currency, price }, { quantity: 1 }).total : FREE_CASH;
    const bonus = ledger.write({ accountId, at: now(), kind: 'bonus', currency, cents: Math.round(worth * 100) });
    if (!isShare) return;
    const order = await placeOrder(service, account, { ticker: FREE_SHARE, type: 'MARKET', quantity: 1, sellableFrom: now() + KEPT });
    // The price may have moved in between.
    if (order.booked) bonus.cents = Math.round(order.booked * 100);
  }

  service.answer(usePromoCodeRewardInfo, () => ({
    rewardType: 'share',
    eligibilityPeriod: '9 days',
    triggerType: 'minimum-investment' as const,
    localizationContext: { amount: money(100), maximum: money(100) },
  }));
}
