/** A card as a phone's wallet knows it. */
type WalletCard = { lastFour: string };
type Outcome = { ok: true } | { ok: false; error: { error: string } };
/** The issuer's answer, by which the wallet takes the card; nothing when there is none. */
type GetPass<Request, Pass> = (request: Request) => Promise<Pass | undefined>;

export type GoogleWalletRequest = { deviceId: number; walletAccountId: string };
export type AppleWalletRequest = { certificates: string[]; nonce: string; nonceSignature: string };

type Shell = {
  /** The wallet of this phone, if it takes the issuer's cards. */
  getWallet: () => Promise<'APPLE' | 'GOOGLE' | undefined>;
  /** Each shows the wallet's own pages, and says whether the card is in it now. */
  addToGoogleWallet: (getPass: GetPass<GoogleWalletRequest, object>) => Promise<boolean>;
  addToAppleWallet: (getPass: GetPass<AppleWalletRequest, object>) => Promise<boolean>;
  setGoogleWalletCardAsDefault: (lastFour: string) => Promise<Outcome>;
  setGoogleWalletAsDefaultPaymentApp: () => void;
  /** What the wallet may offer while the app isn't open. */
  setAppleWalletActiveCards: (cards: readonly WalletCard[]) => void;
};

const none: Shell = {
  getWallet: async () => undefined,
  addToGoogleWallet: async () => false,
  addToAppleWallet: async () => false,
  setGoogleWalletCardAsDefault: async () => ({ ok: false, error: { error: 'not-available' } }),
  setGoogleWalletAsDefaultPaymentApp() {},
  setAppleWalletActiveCards() {},
};
let shell = none;

/** To plug the phone's wallet in, once there is a contract with the cards' issuer. @public */
export const connectPhoneWalletCards = (next: Shell): void => void (shell = next);

export const Cards: Omit<Shell, 'setAppleWalletActiveCards'> = {
  getWallet: () => shell.getWallet(),
  addToGoogleWallet: (getPass) => shell.addToGoogleWallet(getPass),
  addToAppleWallet: (getPass) => shell.addToAppleWallet(getPass),
  setGoogleWalletCardAsDefault: (lastFour) => shell.setGoogleWalletCardAsDefault(lastFour),
  setGoogleWalletAsDefaultPaymentApp: () => shell.setGoogleWalletAsDefaultPaymentApp(),
};

export const setAppleWalletActiveCards: Shell['setAppleWalletActiveCards'] = (cards) => shell.setAppleWalletActiveCards(cards);
