import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { CardCheckout } from '@/platform/cardCheckout';

/** By their last digits. The service on one's own machine knows what becomes of each. */
export const testCards = ['4242', '0002', '9995', '3220', '3063', '0119', '0127'] as const;
export type TestCard = (typeof testCards)[number];
export const challengeAnswers = ['approve', 'refuse', 'silent'] as const;

type Props = { question: 'card' | 'challenge'; answers: readonly string[]; onAnswer: (answer: string) => void };

const cardCheckoutFlyout = registerFlyout<Props>({
  id: 'cardCheckout',
  header: { getTitle: (translate, { question }) => translate(`card-checkout.${question}`) },
  content: lazy(() => import('./cards/CardCheckoutFlyoutContent').then((module) => module.CardCheckoutFlyoutContent)),
});

/** Stays until it is closed, as the acquirer's own sheet does. Nothing when the customer closes it. */
const ask = (question: Props['question'], answers: readonly string[]): Promise<string | undefined> =>
  new Promise((resolve) => {
    cardCheckoutFlyout.closeAll();
    const leave = () => resolve(undefined);
    void cardCheckoutFlyout.open({ question, answers, onAnswer: resolve }, { onDidClose: leave }).then((isShown) => isShown || leave());
  });

/** In place of the acquirer's sheets: whoever tries the app chooses there what becomes of a payment. */
export const cardCheckoutStandIn: CardCheckout = {
  async checkout({ paymentMethods: { storedPaymentMethods: [stored] = [] } }) {
    const testCard = await ask('card', stored ? [String(stored.lastFour)] : testCards);
    return testCard === undefined ? undefined : { result: 'did-submit', paymentMethod: { type: 'scheme', testCard } };
  },
  async resolve3DSChallenge() {
    const answer = await ask('challenge', challengeAnswers);
    return answer === undefined ? undefined : { result: 'did-provide-additional-details', details: { answer } };
  },
  async close() {
    cardCheckoutFlyout.closeAll();
  },
};
