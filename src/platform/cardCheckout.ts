type PaymentRecord = Record<string, unknown>;

export type CheckoutOptions = {
  /** 0 where a card is only authorised. */
  amount: number;
  currency?: string;
  locale: string;
  /** Any, without it. */
  allowedCardTypes?: readonly string[];
  clientKey: string;
  /** What the sheet offers: a new card, or the stored one. */
  paymentMethods: { paymentMethods: readonly PaymentRecord[]; storedPaymentMethods?: readonly PaymentRecord[] };
};

/** Nothing when the customer left. */
export type CheckoutResult =
  | { result: 'did-complete'; response: unknown }
  /** The app is to submit it. */
  | { result: 'did-submit'; paymentMethod: PaymentRecord }
  | undefined;

export type ChallengeOptions = { clientKey: string; locale: string; action: { type: string } & PaymentRecord };

export type ChallengeResult =
  | { result: 'did-complete'; response: unknown }
  | { result: 'did-provide-additional-details'; details: PaymentRecord; paymentData?: string | null }
  | undefined;

/** The sheets of the card's acquirer, over the app. The customer types the card there: the app never sees its number. */
export type CardCheckout = {
  checkout: (options: CheckoutOptions) => Promise<CheckoutResult>;
  resolve3DSChallenge: (options: ChallengeOptions) => Promise<ChallengeResult>;
  close: (isFinished: boolean) => Promise<void>;
};

let sdk: CardCheckout | undefined;
let standIn: CardCheckout | undefined;

/** To plug the acquirer's kit in, once there is a merchant account. */
export const connectCardCheckout = (kit: CardCheckout): void => void (sdk = kit);

/** What is shown until then. */
export const setCardCheckoutStandIn = (made: CardCheckout): void => void (standIn = made);

function getKit(): CardCheckout {
  const kit = sdk ?? standIn;
  if (!kit) throw new Error('There is no sheet for cards');
  return kit;
}

export const checkoutUsingAdyen: CardCheckout['checkout'] = async (options) => getKit().checkout(options);
export const resolve3DSChallengeUsingAdyen: CardCheckout['resolve3DSChallenge'] = async (options) => getKit().resolve3DSChallenge(options);
export const closeAdyenUI: CardCheckout['close'] = async (isFinished) => getKit().close(isFinished);
