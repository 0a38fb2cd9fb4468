import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { type CardPayment, getCardBook, getCashback, payByCard, revertPayment } from './cardPayments';
import type { Account } from './customers';
import type { Service } from './service';

type Start = [daysAgo: number, name: string, category: CardPayment['merchant']['category'], amount: number, rest?: Partial<CardPayment>];

const online = { paymentChannel: 'ONLINE' } as const;
const subscription = { ...online, isRecurring: true } as const;

/** Each way in which a payment can have gone, among everyday ones. */
const payments: Start[] = [
  [48.3, 'Marlow Market', 'RETAIL_STORES', 71.85],
  [47.1, 'Northgate Railways', 'TRANSPORT', 28.75, online],
  [45.6, 'Tilda’s Kitchen', 'RESTAURANTS', 44.2],
  [44.2, 'Larkfield Power', 'UTILITIES', 96, { ...online, isRecurring: true }],
  [41.9, 'Pinewood Films', 'ENTERTAINMENT', 10.99, subscription],
  [39.4, 'Wren & Holloway', 'CLOTHING_STORES', 118.5, online],
  [38.6, 'Halden Audio', 'RETAIL_STORES', 49, { ...online, type: 'REFUND', status: 'DECLINED' }],
  [38.2, 'Marlow Market', 'RETAIL_STORES', 64.3],
  [35.5, 'Harbour Hotel', 'HOTELS', 182, { currencyCode: 'EUR' }],
  [33.1, 'Northgate Railways', 'TRANSPORT', 57.5, online],
  [29.7, 'Orrin Coffee', 'RESTAURANTS', 4.2],
  [27.3, 'Marlow Market', 'RETAIL_STORES', 58.15],
  [24.4, 'Larkfield Power', 'UTILITIES', 94, { ...online, isRecurring: true }],
  [21.9, 'Pinewood Films', 'ENTERTAINMENT', 10.99, subscription],
  [19.2, 'Kestrel Air', 'AIRLINES', 214.6, { ...online, currencyConversion: { fee: 1.07 } }],
  [17.6, 'Halden Audio', 'RETAIL_STORES', 1, { ...online, type: 'CARD_VERIFICATION' }],
  [15.3, 'Café Lumière', 'RESTAURANTS', 1.9, { currencyCode: 'EUR' }],
  [
    12.2,
    'Bank of Larkfield',
    'CASH',
    // 2% of what is above the 100 that are free each month.
    151,
    { type: 'ATM_WITHDRAWAL', paymentChannel: 'ATM', atmWithdrawalFee: 1 },
  ],
  [9.4, 'Wren & Holloway', 'CLOTHING_STORES', 68, online],
  [7.2, 'Marlow Market', 'RETAIL_STORES', 64.3],
  [
    5.1,
    'Halden Audio',
    'RETAIL_STORES',
    289,
    { ...online, status: 'DECLINED', statusReason: 'SINGLE_SPENDING_LIMIT_EXCEEDED', statusReasonParams: { limit: 250 } },
  ],
  [4.8, 'Halden Audio', 'RETAIL_STORES', 189, online],
  [3.2, 'Wren & Holloway', 'CLOTHING_STORES', 34, { ...online, type: 'REFUND' }],
  [2.3, 'Northgate Railways', 'TRANSPORT', 28.75, online],
  [1.4, 'Gemeinschaftspraxis für Physiotherapie', 'PERSONAL_SERVICES', 48],
  [0.2, 'Orrin Coffee', 'RESTAURANTS', 4.2],
  [0.05, 'Tilda’s Kitchen', 'RESTAURANTS', 14.8, { status: 'PENDING' }],
];

const addresses: Record<string, string> = {
  'Marlow Market': '8 Harbour Parade, Bristol BS1 4RB',
  'Orrin Coffee': '3 Larkfield Lane, Bristol BS6 5QT',
  'Tilda’s Kitchen': '21 Quay Street, Bristol BS1 4XE',
  'Northgate Railways': 'Northgate House, Station Approach, York YO24 1AB',
};

/** What one of the cards has paid, and a pie to invest the change in. */
export function startSpending(service: Service, account: Account, cardId: number): void {
  const { ledger, now, pies } = service;
  // Just what they take, so that the pots hold what they would without them.
  for (const currency of ['GBP', 'EUR']) {
    const own = payments.filter(([, , , , rest]) => (rest?.currencyCode ?? 'GBP') === currency && rest?.status !== 'DECLINED');
    const toCents = ([, , , amount, { type, status } = {}]: Start) => {
      if (type === 'CARD_VERIFICATION') return 0;
      const cashback = status === 'PENDING' ? 0 : getCashback({ type, amount });
      return round((type === 'REFUND' ? -amount : amount - cashback) * 100);
    };
    const cents = own.reduce((sum, payment) => sum + toCents(payment), 0);
    const entry = { accountId: account.id, currency };
    ledger.write({ ...entry, at: now() - 60 * Time.DAY, kind: 'deposit', cents });
    ledger.write({ ...entry, at: now() - 50 * Time.DAY, kind: 'pot', cents: -cents });
    ledger.write({ ...entry, at: now() - 50 * Time.DAY, kind: 'pot', cents, pot: 'spending' });
  }
  const creationDate = new Date(now() - 40 * Time.DAY).toISOString();
  pies.push({
    id: account.id * 10 + 1,
    accountId: account.id,
    settings: { name: 'House by the sea', icon: 'House', iconType: 'ICON', creationDate, dividendCashAction: 'REINVEST' },
    targets: { WRLD_EQ: 5000, GILT_EQ: 3000, MEMSH_EQ: 2000 },
  });
  for (const [daysAgo, name, category, amount, rest] of payments) {
    const at = now() - daysAgo * Time.DAY;
    payByCard(service, account, { cardId, amount, merchant: { name, category, address: addresses[name] ?? '' }, ...rest }, at);
  }
  // A room that was held and never taken.
  const merchant = { name: 'Harbour Hotel', category: 'HOTELS', address: '' } as const;
  const held = payByCard(service, account, { cardId, amount: 150, merchant, status: 'PENDING' }, now() - Time.HOUR);
  revertPayment(service, account, held, 'MERCHANT_CANCELLED', now() - Time.HOUR / 2);
  // A refund that the shop has taken back.
  const shop = { name: 'Kestrel Air', category: 'AIRLINES', address: '' } as const;
  const refund = { cardId, amount: 35, merchant: shop, type: 'REFUND', status: 'PENDING' } as const;
  revertPayment(service, account, payByCard(service, account, refund, now() - 10 * Time.DAY), 'MERCHANT_CANCELLED', now() - 8 * Time.DAY);
  getCardBook(service, account).payments.sort((one, other) => one.timeCreated.localeCompare(other.timeCreated));
}
