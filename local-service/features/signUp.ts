/*
 * Says who may register from which country, creates customers and opens their accounts. A
 * registration passes the country's rules first, then finds the customer by session or adds a new
 * one, sets up the steps towards a first live account, and at last opens it. It hands back a
 * token, which stays in "registered" until takeRegistration exchanges it for the customer. New
 * customers are also noted in "newcomers", which beginSetup needs to know whether the email is
 * still unverified.
 */
import { randomUUID } from 'node:crypto';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { Country } from '@/core/schemas/countries';
import { uniq } from '@/core/util/collections';
import { useAcceptCfdSelfInitiated } from '@/features/accounts/cfdWarnings';
import { useLogCryptoRiskWarningAccepted } from '@/features/accounts/cryptoRiskWarning';
import { useGetTradingTypesTagsEndpoint } from '@/features/accounts/tradingTypeTags';
import { useGetCountries } from '@/features/customer-details/useGetCountries';
import { useJoinOnboardingWaitlist } from '@/features/sign-up/onboardingWaitlist';
import {
  useChangeRegistrationWaitlistCountry,
  useGetAccountRegistrationConfig,
  useJoinRegistrationWaitlist,
  useSetRegistrationWaitlistDeviceId,
} from '@/features/sign-up/registrationWaitlist';
import {
  useGetEligibleTradingTypesForCountryEndpoint,
  useGetSignUpWaitListData,
  useGetSignupDocuments,
  useRegisterAccount,
  useValidateRegistrationToken,
} from '@/features/sign-up/signUpEndpoints';
import { useGetGeoIpCountryCode } from '@/features/sign-up/useGetGeoIpCountryCode';
import { useGetInterestRatesV3 } from '@/features/wallets/useGetInterestRatesV3';
import { accountProgressWsClient } from '@/store/onboarding/accountProgress';
import { worldCountries } from '../countries';
import type { Account, Customer } from '../customers';
import { openPracticeAccount } from '../practiceAccounts';
import { Refusal, type Service, type Session, readClient } from '../service';
import { offerTradingTypes } from './accounts';
import { getRateInPercent } from './interest';
import { refuseBadPassword, refuseTakenEmail } from './passwords';

/** Where people can become customers. They come from anywhere, and so do their passports and their money. */
const codes = 'GB AT AU BE BA BG CH HR CY CZ DE DK EE ES FI FR GR HU IE IT LT LU LV MT NL NO PL PT RO SE SI SK US'.split(' ');

/** What is different in a country. */
const rules: Partial<Record<string, Partial<Country>>> = {
  GB: { dealer: 'KORAUK', currencies: ['GBP'] },
  FR: { dealer: 'KORAUK' },
  DE: { dealer: 'ZELVDE' },
  AU: { dealer: 'ZELVAU', currencies: ['AUD'] },
  CH: { requiredConsents: { reverseSolicitation: true } },
  /** For invited people alone. */
  SE: { waitListTokenRequired: true },
  NO: { registrationEnabled: false },
  US: { banned: true },
};

/**
 * The codes above come first, so their index is their priority: GB has 0, US 32, and all further
 * countries share 33. The country's own rules are spread last to win over the defaults, and they
 * replace whole values: the currencies of GB are GBP alone, not EUR and GBP. Norway belongs to the
 * EEA but not to the EU, hence the two lists.
 */
const countries = Object.fromEntries(
  uniq([...codes, ...worldCountries]).map((code, priority): [string, Country] => [
    code,
    {
      enabled: codes.includes(code),
      banned: false,
      prohibitedDealers: [],
      priority: Math.min(priority, codes.length),
      currencies: ['EUR'],
      dealer: 'ZELVCY',
      eeaMember: codes.includes(code) && !['GB', 'AU', 'BA', 'CH', 'US'].includes(code),
      euMember: codes.includes(code) && !['GB', 'AU', 'BA', 'CH', 'NO', 'US'].includes(code),
      registrationEnabled: true,
      waitListTokenRequired: false,
      ...rules[code],
    },
  ]),
);

const documents = ['client-agreement', 'order-execution', 'privacy'];

/** Who has registered and not logged in yet, by the token for that. */
const registered = new Map<string, Pick<Session, 'customer' | 'deviceId'>>();

/** Good for one log-in. */
export function takeRegistration(token: string): Pick<Session, 'customer' | 'deviceId'> | undefined {
  // Fetched before the delete, so that the first caller gets the owner and a second one undefined.
  const owner = registered.get(token);
  registered.delete(token);
  return owner;
}

/**
 * Goes by the object itself, so a copy of a customer wouldn't count. Being weak, it doesn't keep
 * customers in memory after they are gone.
 */
const newcomers = new WeakSet<Customer>();
/** Nothing is known of them but what they have done here. */
export const hasSignedUp = (customer: Customer): boolean => newcomers.has(customer);

const getScript = createEndpoint({
  access: 'read',
  route: { name: 'getInvisibleCaptcha', method: 'GET', path: '/captcha/invisible.js', payload: {} },
});
/**
 * The waitlist accepts only tokens that begin with "practice-", so this prefix and the check there
 * have to change together.
 */
const captcha = `window.grecaptcha = {
  ready: (callback) => callback(),
  execute: async () => 'practice-' + Math.random().toString(36).slice(2),
};`;

/** From the choice of a country to an account that has to be set up. */
export function answerSignUp(service: Service): void {
  service.answerAnyone(useGetCountries, () => countries);
  service.answerAnyone(useGetGeoIpCountryCode, () => 'GB');
  // Registrations stay open unless the variable is exactly "off"; leaving it unset is enough.
  service.answerAnyone(useGetAccountRegistrationConfig, () => ({ disableRegistrations: process.env.REGISTRATIONS === 'off' }));
  service.answerAnyone(useGetEligibleTradingTypesForCountryEndpoint, ({ query }) => offerTradingTypes(query.get('countryCode')));
  service.answerAnyone(useGetTradingTypesTagsEndpoint, ({ query }) => ({
    ISA: [
      {
        textKey: 'trading-type.tag.isa-allowance',
        localizationContext: { amount: query.get('languageCode') === 'de' ? '20.000 £' : '£20,000' } as Record<string, string>,
      },
      {
        textKey: 'trading-type.tag.no-fee',
        borderColor: 'brand',
        badge: { textKey: 'trading-type.tag.new' },
        localizationContext: {},
      },
    ],
  }));
  // The links use the host that the request was sent to, so they work under whatever name or port
  // the client reached this service.
  service.answerAnyone(useGetSignupDocuments, ({ headers: { host } }) => ({
    documents: documents.map((id) => ({
      id,
      type: 'document-webview' as const,
      name: { key: `signup.document.${id}` },
      url: `http://${host}/live/documents/terms.pdf`,
    })),
  }));
  service.answerAnyone(useGetInterestRatesV3, () => [{ higherPercentage: getRateInPercent('GBP'), currency: 'GBP' }]);
  service.answerAnyone(useAcceptCfdSelfInitiated, () => undefined);
  service.answer(useLogCryptoRiskWarningAccepted, () => undefined);

  // Writes the response itself, as the browser needs a script with its own content type.
  service.answerAnyone(getScript, ({ respond }) => void respond.writeHead(200, { 'Content-Type': 'text/javascript' }).end(captcha));
  service.answerAnyone(useJoinRegistrationWaitlist, ({ body: { email, reCaptchaToken } }) => {
    if (!/^\S+@\S+\.\S+$/.test(email)) throw new Refusal(400, { code: 'InvalidEmail' });
    if (!reCaptchaToken.startsWith('practice-')) throw new Refusal(403, { code: 'CaptchaFailed' });
  });
  service.answerAnyone(useChangeRegistrationWaitlistCountry, () => undefined);
  service.answerAnyone(useSetRegistrationWaitlistDeviceId, () => undefined);

  // Two invitations are good, both for Sweden; that of "paused" comes at a bad time.
  const isInvitation = (token: string | null) => token === 'invited' || token === 'paused';
  // "paused" gets its email and country here like "invited"; the validation below is what turns it
  // away.
  service.answerAnyone(useGetSignUpWaitListData, ({ path: { token } }) => {
    if (!isInvitation(token)) throw new Refusal(400, { code: 'InvalidToken' });
    return { data: { email: 'invited@example.com', countryCode: 'SE' } };
  });
  service.answerAnyone(useValidateRegistrationToken, ({ query }) => {
    if (!isInvitation(query.get('token'))) throw new Refusal(400, { code: 'InvalidToken' });
    // A code other than InvalidToken, with the type in its context, lets the client tell a pause
    // from a wrong invitation.
    if (query.get('token') === 'paused') throw new Refusal(400, { code: 'BusinessException', context: { type: 'RegistrationsPaused' } });
  });

  const openAccount = (customer: Customer, tradingType: Account['tradingType']): Account => {
    // The id is counted before the account is added. The first of customer 1001 is 100101, and
    // there is room up to 100200 before the ids of customer 1002 begin.
    const account: Account = {
      id: customer.id * 100 + customer.accounts.length + 1,
      customerId: customer.id,
      type: 'LIVE',
      tradingType,
      currencyCode: countries[customer.countryCode]?.currencies[0] ?? 'EUR',
      readyToTrade: false,
      createdDate: new Date(service.now()).toISOString(),
      start: { deposit: 0 },
    };
    // An ISA is practised in an Invest account.
    const practised = tradingType === 'CFD' || tradingType === 'CRYPTO' ? tradingType : 'EQUITY';
    customer.accounts.push(account);
    // One practice account of each kind is enough: whoever opens an ISA after an Invest account
    // goes on with the one they have.
    if (!customer.accounts.some(({ type, tradingType: own }) => type === 'DEMO' && own === practised)) {
      openPracticeAccount(service, customer, practised);
    }
    return account;
  };

  /** What lies before somebody's first account with real money. */
  const beginSetup = (customer: Customer): void => {
    // Reads the customer's country and whether they are a newcomer, so both have to be settled
    // before. Earlier progress is replaced as a whole.
    customer.progress = {
      steps: [
        { name: 'SETUP', completed: false, additionalDetails: { phase: 'PERSONAL_DETAILS', averageMinutesToComplete: 5 } },
        { name: 'VERIFY_IDENTITY', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 3 } },
        { name: 'DEPOSIT', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } },
      ],
      emailVerificationStatus: hasSignedUp(customer) ? 'UNVERIFIED' : 'VERIFIED',
      // Danes have to wait until their accounts can be set up.
      waitlistStatus: { status: customer.countryCode === 'DK' ? 'REQUIRED' : 'NOT_REQUIRED' },
    };
    const required = { status: 'REQUIRED' as const, expiresSoon: false };
    // Unlike the state that a change of address assumes, this one starts with nothing shown, and
    // asks for a selfie too.
    customer.activationState = {
      status: 'PENDING_ACTIVATION',
      idProvider: 'ONFIDO',
      documents: { id: required, selfie: required, poa: required },
    };
  };

  // Above all who are there from the start. Nobody gets the number of one who has left: it would bring them the other's money.
  let lastId = 1000;
  const addCustomer = (email: string, password: string, countryCode: string): Customer => {
    // Names and phone stay empty, as registration doesn't ask for them. The number is raised
    // before use, so the first newcomer is 1001.
    const customer: Customer = {
      id: ++lastId,
      uuid: randomUUID(),
      email: email.toLowerCase(),
      password,
      dealer: countries[countryCode]?.dealer ?? 'ZELVCY',
      firstName: '',
      lastName: '',
      phone: '',
      countryCode,
      accounts: [],
    };
    service.customers.push(customer);
    // Has to happen before beginSetup, which would otherwise take the email for verified.
    newcomers.add(customer);
    return customer;
  };

  service.answerAnyone(useRegisterAccount, ({ body, headers, subSystem }) => {
    const { accountId, deviceId } = readClient(headers);
    const { email, password, residenceCountryCode = '', account } = body;
    const { tradingType } = account;
    const country = countries[residenceCountryCode];
    // An unknown or missing country code finds no country and is refused here as well, so the code
    // below can count on one.
    if (!country?.registrationEnabled || country.banned || !tradingType || tradingType === 'UNKNOWN') {
      throw new Refusal(400, { code: 'RegistrationNotAllowed' });
    }
    if (country.waitListTokenRequired && !isInvitation(body.waitlistToken)) throw new Refusal(400, { code: 'InvalidToken' });
    // Somebody logged in may open a further account without email and password. If both are given,
    // a new customer takes the place of the one in the session.
    let customer = service.findSession(headers.cookie, subSystem, accountId)?.customer;
    if (email !== undefined && password !== undefined) {
      // Both checks refuse by throwing, so they come before addCustomer: a refused registration
      // leaves no customer behind.
      refuseTakenEmail(service, email);
      refuseBadPassword(password);
      customer = addCustomer(email, password, residenceCountryCode);
    }
    if (!customer) throw new Refusal(401, { code: 'NotLoggedIn' });
    // Who has only practised has said nowhere else where they live.
    if (customer.accounts.every(({ type }) => type === 'DEMO')) {
      // Reached by newcomers too, since every() is true of an empty list. The country must be set
      // before beginSetup looks at it and before openAccount picks the currency by it. Somebody
      // with a live account keeps their country and progress.
      Object.assign(customer, { countryCode: residenceCountryCode, dealer: country.dealer });
      beginSetup(customer);
    }
    const loginToken = randomUUID();
    // Remembers the device as well, so that the log-in by this token can be tied to where the
    // registration came from.
    registered.set(loginToken, { customer, deviceId });
    return { loginToken, accountId: openAccount(customer, tradingType).id };
  });

  // Soon there is a place.
  service.answer(useJoinOnboardingWaitlist, ({ customer }) => {
    const { progress } = customer;
    // Without a setup under way there is nothing to wait for.
    if (!progress) return;
    progress.waitlistStatus = { status: 'WAITLISTED' };
    // After five seconds the same progress object is changed and sent, so the customer hears of
    // the place without asking again. The timer doesn't keep the process alive.
    setTimeout(() => {
      progress.waitlistStatus = { status: 'INVITED' };
      service.socket.emitToCustomer(customer.id, accountProgressWsClient, 'customer-account-progress-v2', progress);
    }, 5000).unref();
  });
}
