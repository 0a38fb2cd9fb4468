/*
 * Plays the German tax office side of the service: exemption orders, loss certificates and annual
 * statements. It adds a customer with income in three calendar years, then answers from two
 * sources, the ledger for what was earned and withheld, and the shared exemptionOrders for what
 * was ordered. The ledger counts in cents and the orders in euros, so amounts are divided by 100
 * where they meet. The current year is taken once, when the answers are set up.
 */
import { useValidateExemptionTaxIdMutation } from '@/core/api/sharedEndpoints';
import type { TaxExemptionData } from '@/core/schemas/tax';
import { Time } from '@/core/util/time';
import { useGetDocumentCentralNamedCategoryDocuments } from '@/features/tax/annualStatements';
import {
  useGetCustomerTaxExemption,
  useGetCustomerTaxExemptionStatus,
  useSubmitCustomerTaxExemption,
} from '@/features/tax/taxExemptionEndpoints';
import {
  useCancelTaxLossCertificate,
  useGetTaxOverview,
  useGetTaxOverviewEligibility,
  useRequestTaxLossCertificate,
} from '@/features/tax/taxOverviewEndpoints';
import { createCustomer } from '../createCustomer';
import { convert } from '../currencies';
import type { Customer } from '../customers';
import { exemptionOrders, getIncome } from '../incomeTax';
import { Refusal, type Service } from '../service';
import { sendPdf, toEndpoint } from './documents';

/** An order for it is kept, and the answer is lost on its way. */
const AMOUNT_WITHOUT_ANSWER = 913;
/** … never arrives. */
const AMOUNT_THAT_IS_LOST = 914;
/**
 * In cents, that is 400.60 euros.
 */
const DIVIDENDS = 40060;

const names = ['latest', 'previous'];

/** Exemption orders, certificates of losses and statements for the tax office. */
export function answerGermanTaxes(service: Service): void {
  const { ledger, now } = service;
  // greta is declared at the end of the module, so this function may only be called once the
  // module has loaded.
  service.customers.push(greta);
  // The year that the phone beside it has, which asks for its own.
  const year = new Date(now()).getFullYear();
  const [account] = greta.accounts as [Customer['accounts'][number]];
  const { id: accountId, currencyCode: currency } = account;
  // Months count from zero: this is 1 July, two years back. The account's creation date is set to
  // match its first deposit here.
  const cameAt = Date.UTC(year - 2, 6, 1, 9);
  account.createdDate = new Date(cameAt).toISOString();
  ledger.write({ accountId, at: cameAt, kind: 'deposit', currency, cents: 500_000 });
  // The first was taxed, before there was an order.
  ledger.write({ accountId, at: Date.UTC(year - 2, 11, 30, 9), kind: 'interest', currency, cents: 4049, tax: 1451 });
  ledger.write({ accountId, at: Date.UTC(year - 1, 11, 30, 9), kind: 'interest', currency, cents: 11_000 });
  // Forty days ago, but not before this year began: on 20 January that would be 11 December, so 1
  // January is taken. The outer minimum keeps the payment out of the future when the local year
  // has begun and the UTC one hasn't.
  const paidAt = Math.min(now(), Math.max(Date.UTC(year, 0, 1), now() - 40 * Time.DAY));
  ledger.write({ accountId, at: paidAt, kind: 'dividend', currency, cents: DIVIDENDS, ticker: 'ALDR_EQ' });

  const orders = exemptionOrders;
  // An order without currentExemptionLimit is one that could be given but hasn't been.
  const order = { editable: true, autoRenew: true, maritalStatus: 'SINGLE', exemptionLimit: 1000 } as const;
  const getOrders = (customer: Customer) => {
    // The new record is stored at once, because submitting an order changes the returned object in
    // place.
    const own: Record<string, TaxExemptionData> = orders.get(customer) ?? { [year]: order };
    orders.set(customer, own);
    return own;
  };
  orders.set(greta, {
    [year - 1]: { ...order, exemptionId: 1, editable: false, currentExemptionLimit: 801 },
    [year]: { ...order, exemptionId: 2, currentExemptionLimit: 600 },
    [year + 1]: order,
  });
  /** By what was earned in the year, as far as the order goes. */
  const getUsed = (customer: Customer, ofYear: number) => {
    const limit = getOrders(customer)[ofYear]?.currentExemptionLimit;
    if (limit === undefined) return undefined;
    // With a limit of 600, an income of 40060 cents uses 400.60, and one of 70000 cents uses 600.
    return Math.min(limit, getIncome(service, customer, ofYear) / 100);
  };

  service.answer(useGetCustomerTaxExemption, ({ customer }) => ({
    exemptionByYear: Object.fromEntries(
      Object.entries(getOrders(customer)).map(([ofYear, data]) => [ofYear, { ...data, usedExemption: getUsed(customer, Number(ofYear)) }]),
    ),
  }));
  service.answer(useGetCustomerTaxExemptionStatus, ({ customer }) => ({
    hasExemption: Object.values(getOrders(customer)).some(({ currentExemptionLimit }) => currentExemptionLimit !== undefined),
  }));
  service.answer(useSubmitCustomerTaxExemption, ({ customer, body: { year: ofYear, ...wanted } }) => {
    const own = getOrders(customer);
    const known = own[ofYear];
    const most = wanted.maritalStatus === 'MARRIED' ? 2000 : 1000;
    // An order can't be lowered below what is already used: with 400.60 used, 400 is refused and
    // 401 passes.
    const isValid = wanted.currentExemptionLimit <= most && wanted.currentExemptionLimit >= (getUsed(customer, Number(ofYear)) ?? 0);
    // A first order has to come without an id, as the known one has none either. A year that isn't
    // in the record is refused as well.
    if (!known?.editable || !isValid || wanted.exemptionId !== known.exemptionId) throw new Refusal(409, { code: 'InvalidExemption' });
    // Stands before the write, so nothing is kept; the other special amount is refused after it,
    // so a client that asks again finds its order.
    if (wanted.currentExemptionLimit === AMOUNT_THAT_IS_LOST) throw new Refusal(504, undefined);
    // The order of the spreads matters: old spouse details go unless new ones are sent, while the
    // limit and the id can't be set by the body. A first order gets its year as id.
    own[ofYear] = { ...known, spouseDetails: undefined, ...wanted, exemptionLimit: most, exemptionId: known.exemptionId ?? Number(ofYear) };
    if (wanted.currentExemptionLimit === AMOUNT_WITHOUT_ANSWER) throw new Refusal(504, undefined);
  });
  service.answer(useValidateExemptionTaxIdMutation, ({ body: { taxId } }) => {
    // Only the form counts: eleven digits, with spaces allowed between them.
    if (/^\d{11}$/.test(taxId.replaceAll(' ', ''))) return;
    throw new Refusal(400, { code: 'BusinessException', context: { type: 'InvalidTaxException', reason: 'format' } });
  });

  const requested = new WeakSet<Customer>();
  // Fixed when the service starts, so the date doesn't move from one request to the next.
  const lossCertificateEnd = new Date(now() + 20 * Time.DAY).toISOString();
  service.answer(useGetTaxOverviewEligibility, ({ customer }) => ({ eligible: customer.dealer === 'ZELVDE' }));
  service.answer(useGetTaxOverview, ({ customer }) => ({
    taxYear: year,
    exemption: { limit: getOrders(customer)[year]?.currentExemptionLimit ?? 0, used: getUsed(customer, year) ?? 0 },
    lossCertificate: {
      status: requested.has(customer) ? ('REQUESTED' as const) : ('NOT_REQUESTED' as const),
      endTimestamp: lossCertificateEnd,
    },
  }));
  service.answer(useRequestTaxLossCertificate, ({ customer }) => void requested.add(customer));
  service.answer(useCancelTaxLossCertificate, ({ customer }) => void requested.delete(customer));

  const getYear = ({ at }: { at: number }) => new Date(at).getUTCFullYear();
  const getEntries = ({ accounts }: Customer) => accounts.flatMap(({ id, type }) => (type === 'LIVE' ? ledger.entries(id) : []));
  service.answer(useGetDocumentCentralNamedCategoryDocuments, ({ customer, headers }) => {
    // Starts from the current year, so a customer without entries gets no statements. A first
    // entry in 2023 gives three in 2026: 2025 as latest, 2024 as previous and 2023 as earliest.
    // Still older ones would be called earliest too.
    const firstYear = getEntries(customer).reduce((first, entry) => Math.min(first, getYear(entry)), year);
    const documents = Array.from({ length: year - firstYear }, (_, index) => ({
      name: { key: `tax-exemption.annual-statement.${names[index] ?? 'earliest'}`, params: { year: String(year - 1 - index) } },
      icon: 'pdf',
      contentType: 'URL' as const,
      content: `http://${headers.host}/live/documents/annual-statements/${year - 1 - index}.pdf`,
    }));
    return { documents, pagination: { hasMore: false } };
  });
  service.answer(toEndpoint('/documents/annual-statements/:year'), (request) => {
    const { customer } = request;
    // The last part of the path is a file name such as 2025.pdf; parseInt stops at the dot, where
    // Number would give NaN.
    const ofYear = Number.parseInt((request.path as { year: string }).year, 10);
    const write = (euros: number) => `${euros.toFixed(2)} EUR`;
    // Entries without tax count as zero, and tax in another currency is converted before it is
    // added.
    const withheld = getEntries(customer)
      .filter((entry) => getYear(entry) === ofYear)
      .reduce((sum, { tax = 0, currency: paidIn }) => sum + convert(tax, paidIn, 'EUR'), 0);
    const lines = [
      `Name: ${customer.firstName} ${customer.lastName}`,
      `Income: ${write(getIncome(service, customer, ofYear) / 100)}`,
      `Exempt by your order: ${write(getUsed(customer, ofYear) ?? 0)}`,
      `Tax withheld: ${write(withheld / 100)}`,
    ];
    sendPdf(request, [{ title: `Annual tax statement ${ofYear}`, lines }]);
  });
}

/** Has given orders for two years. */
const greta = createCustomer(144, 'Greta', 'Hohenstein', { dealer: 'ZELVDE', countryCode: 'DE', phone: '+4915123456789' }, [
  {
    tradingType: 'EQUITY',
    currencyCode: 'EUR',
    start: { deposit: 8000, holdings: { ALDR_EQ: 30 } },
  },
]);
