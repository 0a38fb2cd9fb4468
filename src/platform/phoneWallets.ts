export type PhoneWalletPayment = {
  wallet: 'APPLE_PAY' | 'GOOGLE_PAY';
  /** What the wallet asks for, the fee included; 0 where a card is only authorised. */
  amount: number;
  currency: string;
  /** Who is paid, as the service describes it to this wallet. */
  merchant: Readonly<Record<string, string>>;
  allowedNetworks?: readonly string[];
};

type PhoneWallets = {
  checkApplePay: () => Promise<boolean>;
  checkGooglePay: (environment: 'TEST' | 'PRODUCTION') => Promise<boolean>;
  /** Shows the wallet's sheet. Gives the payment's token, or nothing when the customer left. */
  pay: (payment: PhoneWalletPayment) => Promise<string | undefined>;
};

const none: PhoneWallets = {
  checkApplePay: async () => false,
  checkGooglePay: async () => false,
  pay: async () => undefined,
};
let wallets = none;

/** To plug the phone's wallets in, once there is a merchant account. */
export const connectPhoneWallets = (next: PhoneWallets): void => void (wallets = next);

export const checkApplePay: PhoneWallets['checkApplePay'] = () => wallets.checkApplePay();
export const checkGooglePay: PhoneWallets['checkGooglePay'] = (environment) => wallets.checkGooglePay(environment);
export const payWithPhoneWallet: PhoneWallets['pay'] = (payment) => wallets.pay(payment);
