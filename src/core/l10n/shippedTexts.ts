/**
 * Finds the English text for a key in JSON files that are loaded only when needed. The table pairs
 * one loader with the namespaces its file covers, and is turned on import into a map from
 * namespace to loader without running a loader. A look-up cuts the namespace off the key, takes
 * the texts remembered for it or loads them, and then reads the whole key from them. Adding texts
 * changes the same map and empties what is remembered, so it takes effect even after its namespace
 * has been asked for.
 */
export type Texts = Readonly<Record<string, string>>;

/**
 * One line a file of assets/texts/en, with what its keys begin with, in lower case. It is loaded when the first of its texts is asked for.
 * A page is built without this list: there the modules bring the texts that they name (scripts/babel/bringTexts.js).
 */
const files: [load: () => Texts, beginnings: string][] = [
  [
    () => require('~/assets/texts/en/account-setup.json'),
    'account-setup account-progress answers complex-instrument crypto-etn limited-trading orma questions ready-to-trade riskwarning step',
  ],
  [
    () => require('~/assets/texts/en/accounts.json'),
    'account accounts button cfd-risk-warning cfd-self-initiated close-account pro-upgrade reset-account singlelogin trading-type',
  ],
  [() => require('~/assets/texts/en/app.json'), 'applicationmanager appnotice heavyloader main-tabs'],
  [
    () => require('~/assets/texts/en/authentication.json'),
    'authentication changepasswordviewcontroller onfido-authentication passcode password-rules passwordrecovery passwordrecoveryviewcontroller securitypinsettingsviewcontroller securitypinviewcontroller securityviewcontroller tfa verify-email vulnerable-password',
  ],
  [() => require('~/assets/texts/en/beneficiaries.json'), 'beneficiaries name'],
  [() => require('~/assets/texts/en/cards.json'), 'cards contractdoc spending-pots'],
  [
    () => require('~/assets/texts/en/cfd-trading.json'),
    'cfd cfd-order-details-flyout cfd-trade fake margin overnight-interest positiondetailsviewcontroller selectquantityview',
  ],
  [
    () => require('~/assets/texts/en/charts.json'),
    'advanced-chart advanced-charts chart chart-settings chartbaseviewparent chartdeltascell chartmenu',
  ],
  [() => require('~/assets/texts/en/controls.json'), 'accessibility open-youtube permissions recaptcha table uicontrols'],
  [() => require('~/assets/texts/en/countries.json'), 'country'],
  [() => require('~/assets/texts/en/currencies.json'), 'currency currency-options currency-selection'],
  [
    () => require('~/assets/texts/en/customer-details.json'),
    'address close-only personal-details phone taxcountry taxes tracking-transparency usperson uspersonblocked',
  ],
  [
    () => require('~/assets/texts/en/deposits.json'),
    'deposit managefunds move-funds movefundssuccessviewcontroller movefundsviewcontroller selectpaymentmethod',
  ],
  [() => require('~/assets/texts/en/documents.json'), 'documents document-central-generating termsandconditions'],
  [() => require('~/assets/texts/en/errors.json'), 'businessexception error publicapiexception'],
  [
    () => require('~/assets/texts/en/history.json'),
    'history cashviewcontroller notificationv2 pie-history pies-history positionhistoryaction reportsviewcontroller',
  ],
  [() => require('~/assets/texts/en/home.json'), 'home performance-chart viewcontroller'],
  [
    () => require('~/assets/texts/en/instruments.json'),
    'calendarevent companies company companyfundamentals dcalendarevent ecalendar ecalendarevent ecalendareventdetails equityposition etf-allocations-screen etf-fundamentals etf-holdings-screen exchange instrument instrument-field instrumentfundamentals instrumentinfo instrumenttrade instrumentviewcontroller market units',
  ],
  [() => require('~/assets/texts/en/labels.json'), 'date dateofbirth feature-list hints label relative-date timeremaining updated'],
  [() => require('~/assets/texts/en/notifications.json'), 'notifications pushnotification'],
  [
    () => require('~/assets/texts/en/payments.json'),
    'payments bankwire card-checkout depositdeclarationresultviewcontroller editrecurringpayment instantbanking payment recurring recurringinterval recurringpayment savedpaymentmethods',
  ],
  [
    () => require('~/assets/texts/en/pies.json'),
    'pies auto-invest autoinvest choose-pie-type choose-ready-made-pie create-pie create-pie-cta institutional-pie pie pie-chart ready-made-pie ready-made-pies start-investing-with-pies',
  ],
  [() => require('~/assets/texts/en/portfolio.json'), 'portfolio cash margin-health portfolio-analysis positionsviewcontroller ppl'],
  [() => require('~/assets/texts/en/portfolio-transfers.json'), 'portfolio-transfer'],
  [
    () => require('~/assets/texts/en/price-alerts.json'),
    'price-alerts delete-price-alerts price-alert price-alerts-details pricealert pricealertsviewcontroller pricealertviewcontroller',
  ],
  [() => require('~/assets/texts/en/promotions.json'), 'contacts invite-a-friend link promo promo-code promo-interest promocode referral'],
  [() => require('~/assets/texts/en/search.json'), 'search instruments-list search-results searchview'],
  [
    () => require('~/assets/texts/en/settings.json'),
    'settings account-details beneficial-owner-status consents dealer-disclaimer devices enjoyapp language marketing-consent menu more-tab moreviewcontroller my-account personalizationviewcontroller public-api reset-hints settingsviewcontroller trading-preferences update-address',
  ],
  [() => require('~/assets/texts/en/share-lending.json'), 'share-lending share-lending-details'],
  [
    () => require('~/assets/texts/en/sign-up.json'),
    'create-customer createdemoviewcontroller loginviewcontroller onboarding onboarding-waitlist registration-waitlist signup welcome',
  ],
  [() => require('~/assets/texts/en/social.json'), 'social'],
  [() => require('~/assets/texts/en/support.json'), 'faq support-chat videos'],
  [() => require('~/assets/texts/en/tax.json'), 'isa isa-declaration sipp tax-exemption w8benfill'],
  [
    () => require('~/assets/texts/en/trading.json'),
    '24-5-trading addpendingorderviewcontroller alert amountviewcontroller buysellview cost crypto equityorder equityorderreview equityordertype expiration expiration-time extended-hours instrumentvolatilitywarning investby locked-quantities non-complex-awareness order-executing order-placed order-unanswered ordertype pending-order pending-orders pending-orders-details pendingdetailsviewcontroller pendingorder pendingordercell pendingviewcontroller positions-details sent-order shortcut tooltip trade',
  ],
  [() => require('~/assets/texts/en/verification.json'), 'authorize-action identity-check identity-verification idupload onfido sow'],
  [() => require('~/assets/texts/en/wallets.json'), 'funds fx-fee interest-on-cash pots'],
  [
    () => require('~/assets/texts/en/watchlists.json'),
    'watchlists addinstrumentsviewcontroller watchlist watchlists-bar watchlists-search',
  ],
  [
    () => require('~/assets/texts/en/withdrawals.json'),
    'lockedfunds newbankaccount withdraw withdrawal withdrawfundsviewcontroller withdrawstatus',
  ],
];
/**
 * Each name becomes an entry of its own with its file's loader: 'faq support-chat videos' gives
 * three entries that share one function. The names must be in lower case with a single space
 * between them, since look-ups search in lower case and the split takes every space as a border.
 * If a name stood in two lines, the later one would win.
 */
const namespaces = new Map(files.flatMap(([load, beginnings]) => beginnings.split(' ').map((name) => [name, load] as const)));

/** By the namespace as keys write it, so that a look-up spares itself the lower case. */
const loaded = new Map<string, Texts>();

/** @public */
export function addShippedTexts(namespace: string, load: () => Texts): void {
  // This replaces the loader of a listed namespace and does not merge with it: keys found only in
  // the former file are no longer found under that namespace, while the file's other namespaces
  // keep their loader. The name has to be given in lower case, because it is stored as it stands
  // but searched for in lower case.
  namespaces.set(namespace, load);
  // An earlier look-up may have kept the former texts, or an empty object for a namespace then
  // unknown, and would go on answering from it. Everything is dropped because one namespace can be
  // kept under several spellings, such as Cash and cash. The cost is small: the next look-up calls
  // the loader again, and require returns a module it has already loaded.
  loaded.clear();
}

/** The English text that came with the app. A key's namespace is what stands before its first dot. */
export function getShippedText(key: string): string | undefined {
  // For 'Pie-chart.title.short' the first dot is at 9, so the namespace is 'Pie-chart' and later
  // dots do not matter. A key without a dot is its own namespace.
  const dot = key.indexOf('.');
  const namespace = dot === -1 ? key : key.slice(0, dot);
  let texts = loaded.get(namespace);
  if (!texts) {
    // An unknown namespace gets an empty object, which is kept like real texts, so further keys of
    // it do not search the loaders again. If a loader throws, the error reaches the caller and
    // nothing is kept, so the next look-up calls it once more.
    texts = namespaces.get(namespace.toLowerCase())?.() ?? {};
    loaded.set(namespace, texts);
  }
  // Only own properties count: for the key 'constructor' the texts are an empty object, and plain
  // indexing would return the function inherited from Object. The key is compared in full and with
  // its case, since lower case serves only to find the file. Undefined tells the caller that there
  // is no such text.
  return Object.hasOwn(texts, key) ? texts[key] : undefined;
}
