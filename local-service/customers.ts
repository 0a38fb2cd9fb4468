import type { Dealer, SubSystem } from '@/core/schemas/accountKinds';
import type { AccountProgress } from '@/core/schemas/accountProgress';
import type { CustomerActivationState } from '@/core/schemas/activationState';
import type { CloseOnlyResponse } from '@/core/schemas/closeOnly';
import type { CustomerAddress } from '@/core/schemas/customer';
import { createCustomer } from './createCustomer';
import { smallCompanies } from './listings';
import type { PendingOrder } from './pendingOrders';

export type Account = {
  id: number;
  customerId: number;
  type: SubSystem;
  tradingType: 'EQUITY' | 'CFD' | 'ISA' | 'CASH_ISA' | 'SIPP' | 'CRYPTO';
  currencyCode: string;
  readyToTrade: boolean;
  createdDate: string;
  /** A CFD account that needs less margin. */
  isProfessional?: boolean;
  /** What is held is worth what it was at the last close, also while it trades outside the regular hours. */
  ignoresExtendedHours?: boolean;
  /** What is in the account when the service starts. */
  start: {
    deposit: number;
    /** Bought a while ago; sold, where the quantity is negative. */
    holdings?: Record<string, number>;
    /** Cash in other currencies, taken from its own. */
    exchanged?: Record<string, number>;
    /** How much of a CFD account isn't taken as margin, in percent, whatever its positions have come to. Takes the place of a deposit. */
    marginLevel?: number;
    orders?: Omit<PendingOrder, 'id' | 'accountId' | 'createdAt'>[];
  };
};

export type Customer = {
  id: number;
  uuid: string;
  email: string;
  password: string;
  dealer: Dealer;
  firstName: string;
  lastName: string;
  phone: string;
  countryCode: string;
  /** As they gave it; see `getHomeAddress`. */
  address?: CustomerAddress;
  /** As they gave it; see `getBirthday`. */
  birthday?: string;
  accounts: Account[];
  /** What a log-in takes besides the password. */
  secondFactor?: { method: 'otp' | 'trusted-device-confirmation'; code: string; backupCode: string };
  /** What is left to do before their accounts can trade, where that isn't what it is for everybody. */
  progress?: AccountProgress;
  /** What they may only do for now. */
  restrictions?: CloseOnlyResponse & { activeVerificationRecheck: boolean };
  /** Their application to be a professional client was decided on, and they haven't heard of it. */
  hasProAccountDecision?: boolean;
  /** Until when they have to take the test for CFDs again. */
  retestDeadline?: number;
  /** Which documents are wanted of them, where that isn't what it is for everybody. */
  activationState?: CustomerActivationState;
  /** The one that the next log-in opens. */
  lastAccountId?: number;
};

/** Why they may only close positions, until its time is over. */
export function getCloseOnlyReason({ now }: { now: () => number }, { restrictions }: Customer): string | undefined {
  if (!restrictions?.activeCloseOnly) return undefined;
  const { closeOnlyReason, coolingOffDeadline } = restrictions;
  return coolingOffDeadline && Date.parse(coolingOffDeadline) <= now() ? undefined : closeOnlyReason;
}

/** Customers who were never asked for an address live in one street. */
export const getHomeAddress = ({ address, countryCode }: Customer): CustomerAddress =>
  address ?? { countryCode, street: '12 Harbour Lane', city: 'Northwick', zipCode: countryCode === 'GB' ? 'AB1 2CD' : '1000' };

export const getBirthday = ({ birthday = '1990-05-17' }: Customer): string => birthday;

/** Whom to log in as: one customer for each situation that matters. The README lists them. */
export function createCustomers(): Customer[] {
  const account = (tradingType: Account['tradingType'], start: Account['start'], rest: Partial<Account> = {}) => ({
    tradingType,
    start,
    ...rest,
  });

  return [
    createCustomer(1, 'Ada', 'Marlowe', {}, [
      account('EQUITY', {
        deposit: 12500,
        holdings: { ALDR_EQ: 42, CDNC_EQ: 11.5, DUNE_EQ: 260, HLCN_EQ: 8.25, WRLD_EQ: 30 },
        orders: [
          { ticker: 'BRKL_EQ', type: 'LIMIT', quantity: 5, limitPrice: 60 },
          { ticker: 'HLCN_EQ', type: 'STOP', quantity: -2, stopPrice: 80 },
        ],
      }),
      account('ISA', { deposit: 8000, holdings: { WRLD_EQ: 52, GILT_EQ: 15 } }),
      account('EQUITY', { deposit: 50000, holdings: { FLNT_EQ: 100 } }, { type: 'DEMO' }),
    ]),
    createCustomer(2, 'Bruno', 'Castell', {}, [
      account('CFD', {
        deposit: 5000,
        holdings: { MERI100: 0.5, NORTHOIL: -40 },
        orders: [{ ticker: 'NORTHOIL', type: 'LIMIT', quantity: 20, limitPrice: 65 }],
      }),
    ]),
    createCustomer(3, 'Cleo', 'Varga', {}, [
      account('CRYPTO', {
        deposit: 3000,
        holdings: { NOVA: 0.75 },
        orders: [{ ticker: 'NOVA', type: 'LIMIT', quantity: 0.1, limitPrice: 2100 }],
      }),
    ]),
    createCustomer(4, 'Dora', 'Lindqvist', {}, [account('EQUITY', { deposit: 0 }, { readyToTrade: false })]),
    createCustomer(5, 'Edgar', 'Penrose', {}, [
      account('EQUITY', {
        deposit: 150000,
        holdings: Object.fromEntries(smallCompanies.map(({ ticker }, index) => [ticker, 1 + (index % 9)])),
      }),
    ]),
    createCustomer(
      7,
      'Gina',
      'Solberg',
      {
        secondFactor: {
          method: process.env.SECOND_FACTOR === 'trusted-device' ? 'trusted-device-confirmation' : 'otp',
          code: '482193',
          backupCode: 'BACKUP0001',
        },
      },
      [account('EQUITY', { deposit: 4000, holdings: { WRLD_EQ: 25 } })],
    ),
    createCustomer(8, 'Hana', 'Brandt', {}, [
      account('EQUITY', { deposit: 9000, holdings: { ALDR_EQ: 60 }, exchanged: { USD: 2400, EUR: -85.4 } }),
      account('ISA', { deposit: 0 }),
    ]),
    createCustomer(10, 'Juno', 'Calder', {}, [account('EQUITY', { deposit: 32000, exchanged: { USD: 5200, EUR: 3100 } })]),
    createCustomer(13, 'Lena', 'Frost', {}, [
      account('EQUITY', { deposit: 6000 }),
      account('CFD', { deposit: 2500 }, { currencyCode: 'EUR' }),
      account('SIPP', { deposit: 9000 }),
      account('CRYPTO', { deposit: 500 }),
    ]),
    createCustomer(90, 'Ivo', 'Marsh', {}, [
      account('CFD', { deposit: 0, marginLevel: 42, holdings: { ASIA50: 5, NORTHOIL: 10, GOLD: -0.5 } }),
    ]),
    createCustomer(6, 'Finn', 'Okafor', {}, [
      account('EQUITY', { deposit: 50000, holdings: { ALDR_EQ: 100, OLDB_EQ: 400 } }, { type: 'DEMO' }),
    ]),
    createCustomer(
      11,
      'Karl',
      'Lund',
      {
        progress: {
          steps: [
            { name: 'SETUP', completed: false, additionalDetails: { phase: 'APPROPRIATENESS_TEST', averageMinutesToComplete: 4 } },
            { name: 'DEPOSIT', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } },
          ],
          emailVerificationStatus: 'VERIFIED',
        },
      },
      [account('CFD', { deposit: 0 }, { readyToTrade: false })],
    ),
  ];
}
