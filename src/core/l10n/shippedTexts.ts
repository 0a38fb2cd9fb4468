export type Texts = Readonly<Record<string, string>>;

/**
 * One line a file of assets/texts/en, in its order. Each is loaded when the first of its texts is asked for.
 * A page is built without this list: there the modules bring the texts that they name (scripts/babel/bringTexts.js).
 */
const namespaces: Record<string, () => Texts> = {
  '24-5-trading': () => require('~/assets/texts/en/24-5-trading.json'),
  accessibility: () => require('~/assets/texts/en/accessibility.json'),
  account: () => require('~/assets/texts/en/account.json'),
  'advanced-chart': () => require('~/assets/texts/en/advanced-chart.json'),
  'advanced-charts': () => require('~/assets/texts/en/advanced-charts.json'),
  alert: () => require('~/assets/texts/en/alert.json'),
  applicationmanager: () => require('~/assets/texts/en/applicationmanager.json'),
  appnotice: () => require('~/assets/texts/en/appnotice.json'),
  authentication: () => require('~/assets/texts/en/authentication.json'),
  autoinvest: () => require('~/assets/texts/en/autoinvest.json'),
  businessexception: () => require('~/assets/texts/en/businessexception.json'),
  buysellview: () => require('~/assets/texts/en/buysellview.json'),
  calendarevent: () => require('~/assets/texts/en/calendarevent.json'),
  cfd: () => require('~/assets/texts/en/cfd.json'),
  'cfd-risk-warning': () => require('~/assets/texts/en/cfd-risk-warning.json'),
  'cfd-self-initiated': () => require('~/assets/texts/en/cfd-self-initiated.json'),
  changepasswordviewcontroller: () => require('~/assets/texts/en/changepasswordviewcontroller.json'),
  'chart-settings': () => require('~/assets/texts/en/chart-settings.json'),
  chart: () => require('~/assets/texts/en/chart.json'),
  chartbaseviewparent: () => require('~/assets/texts/en/chartbaseviewparent.json'),
  chartdeltascell: () => require('~/assets/texts/en/chartdeltascell.json'),
  chartmenu: () => require('~/assets/texts/en/chartmenu.json'),
  'close-account': () => require('~/assets/texts/en/close-account.json'),
  companies: () => require('~/assets/texts/en/companies.json'),
  company: () => require('~/assets/texts/en/company.json'),
  companyfundamentals: () => require('~/assets/texts/en/companyfundamentals.json'),
  country: () => require('~/assets/texts/en/country.json'),
  'create-customer': () => require('~/assets/texts/en/create-customer.json'),
  createdemoviewcontroller: () => require('~/assets/texts/en/createdemoviewcontroller.json'),
  'crypto-etn': () => require('~/assets/texts/en/crypto-etn.json'),
  date: () => require('~/assets/texts/en/date.json'),
  dateofbirth: () => require('~/assets/texts/en/dateofbirth.json'),
  dcalendarevent: () => require('~/assets/texts/en/dcalendarevent.json'),
  'delete-price-alerts': () => require('~/assets/texts/en/delete-price-alerts.json'),
  devices: () => require('~/assets/texts/en/devices.json'),
  'document-central-generating': () => require('~/assets/texts/en/document-central-generating.json'),
  documents: () => require('~/assets/texts/en/documents.json'),
  ecalendar: () => require('~/assets/texts/en/ecalendar.json'),
  ecalendarevent: () => require('~/assets/texts/en/ecalendarevent.json'),
  ecalendareventdetails: () => require('~/assets/texts/en/ecalendareventdetails.json'),
  equityposition: () => require('~/assets/texts/en/equityposition.json'),
  error: () => require('~/assets/texts/en/error.json'),
  'etf-allocations-screen': () => require('~/assets/texts/en/etf-allocations-screen.json'),
  'etf-fundamentals': () => require('~/assets/texts/en/etf-fundamentals.json'),
  'etf-holdings-screen': () => require('~/assets/texts/en/etf-holdings-screen.json'),
  exchange: () => require('~/assets/texts/en/exchange.json'),
  'extended-hours': () => require('~/assets/texts/en/extended-hours.json'),
  'feature-list': () => require('~/assets/texts/en/feature-list.json'),
  'fx-fee': () => require('~/assets/texts/en/fx-fee.json'),
  heavyloader: () => require('~/assets/texts/en/heavyloader.json'),
  hints: () => require('~/assets/texts/en/hints.json'),
  'identity-check': () => require('~/assets/texts/en/identity-check.json'),
  'identity-verification': () => require('~/assets/texts/en/identity-verification.json'),
  instrument: () => require('~/assets/texts/en/instrument.json'),
  instrumentfundamentals: () => require('~/assets/texts/en/instrumentfundamentals.json'),
  instrumentinfo: () => require('~/assets/texts/en/instrumentinfo.json'),
  'instruments-list': () => require('~/assets/texts/en/instruments-list.json'),
  instrumenttrade: () => require('~/assets/texts/en/instrumenttrade.json'),
  instrumentvolatilitywarning: () => require('~/assets/texts/en/instrumentvolatilitywarning.json'),
  label: () => require('~/assets/texts/en/label.json'),
  'limited-trading': () => require('~/assets/texts/en/limited-trading.json'),
  loginviewcontroller: () => require('~/assets/texts/en/loginviewcontroller.json'),
  'main-tabs': () => require('~/assets/texts/en/main-tabs.json'),
  'margin-health': () => require('~/assets/texts/en/margin-health.json'),
  market: () => require('~/assets/texts/en/market.json'),
  menu: () => require('~/assets/texts/en/menu.json'),
  moreviewcontroller: () => require('~/assets/texts/en/moreviewcontroller.json'),
  'onboarding-waitlist': () => require('~/assets/texts/en/onboarding-waitlist.json'),
  onboarding: () => require('~/assets/texts/en/onboarding.json'),
  'onfido-authentication': () => require('~/assets/texts/en/onfido-authentication.json'),
  orma: () => require('~/assets/texts/en/orma.json'),
  passcode: () => require('~/assets/texts/en/passcode.json'),
  'password-rules': () => require('~/assets/texts/en/password-rules.json'),
  passwordrecovery: () => require('~/assets/texts/en/passwordrecovery.json'),
  passwordrecoveryviewcontroller: () => require('~/assets/texts/en/passwordrecoveryviewcontroller.json'),
  payments: () => require('~/assets/texts/en/payments.json'),
  portfolio: () => require('~/assets/texts/en/portfolio.json'),
  positiondetailsviewcontroller: () => require('~/assets/texts/en/positiondetailsviewcontroller.json'),
  'price-alert': () => require('~/assets/texts/en/price-alert.json'),
  'price-alerts': () => require('~/assets/texts/en/price-alerts.json'),
  'price-alerts-details': () => require('~/assets/texts/en/price-alerts-details.json'),
  pricealert: () => require('~/assets/texts/en/pricealert.json'),
  pricealertsviewcontroller: () => require('~/assets/texts/en/pricealertsviewcontroller.json'),
  pricealertviewcontroller: () => require('~/assets/texts/en/pricealertviewcontroller.json'),
  'ready-to-trade': () => require('~/assets/texts/en/ready-to-trade.json'),
  recaptcha: () => require('~/assets/texts/en/recaptcha.json'),
  'registration-waitlist': () => require('~/assets/texts/en/registration-waitlist.json'),
  'relative-date': () => require('~/assets/texts/en/relative-date.json'),
  'reset-account': () => require('~/assets/texts/en/reset-account.json'),
  savedpaymentmethods: () => require('~/assets/texts/en/savedpaymentmethods.json'),
  search: () => require('~/assets/texts/en/search.json'),
  searchview: () => require('~/assets/texts/en/searchview.json'),
  securitypinsettingsviewcontroller: () => require('~/assets/texts/en/securitypinsettingsviewcontroller.json'),
  securitypinviewcontroller: () => require('~/assets/texts/en/securitypinviewcontroller.json'),
  securityviewcontroller: () => require('~/assets/texts/en/securityviewcontroller.json'),
  selectquantityview: () => require('~/assets/texts/en/selectquantityview.json'),
  settings: () => require('~/assets/texts/en/settings.json'),
  settingsviewcontroller: () => require('~/assets/texts/en/settingsviewcontroller.json'),
  signup: () => require('~/assets/texts/en/signup.json'),
  singlelogin: () => require('~/assets/texts/en/singlelogin.json'),
  sipp: () => require('~/assets/texts/en/sipp.json'),
  social: () => require('~/assets/texts/en/social.json'),
  'support-chat': () => require('~/assets/texts/en/support-chat.json'),
  table: () => require('~/assets/texts/en/table.json'),
  tfa: () => require('~/assets/texts/en/tfa.json'),
  timeremaining: () => require('~/assets/texts/en/timeremaining.json'),
  tooltip: () => require('~/assets/texts/en/tooltip.json'),
  'trading-preferences': () => require('~/assets/texts/en/trading-preferences.json'),
  uicontrols: () => require('~/assets/texts/en/uicontrols.json'),
  units: () => require('~/assets/texts/en/units.json'),
  'verify-email': () => require('~/assets/texts/en/verify-email.json'),
  'vulnerable-password': () => require('~/assets/texts/en/vulnerable-password.json'),
  watchlist: () => require('~/assets/texts/en/watchlist.json'),
  watchlists: () => require('~/assets/texts/en/watchlists.json'),
  'watchlists-bar': () => require('~/assets/texts/en/watchlists-bar.json'),
  'watchlists-search': () => require('~/assets/texts/en/watchlists-search.json'),
  welcome: () => require('~/assets/texts/en/welcome.json'),
};

/** By the namespace as keys write it, so that a look-up spares itself the lower case. */
const loaded = new Map<string, Texts>();

export function addShippedTexts(namespace: string, load: () => Texts): void {
  namespaces[namespace] = load;
  loaded.clear();
}

/** The English text that came with the app. A key's namespace is what stands before its first dot. */
export function getShippedText(key: string): string | undefined {
  const dot = key.indexOf('.');
  const namespace = dot === -1 ? key : key.slice(0, dot);
  let texts = loaded.get(namespace);
  if (!texts) {
    const name = namespace.toLowerCase();
    texts = (Object.hasOwn(namespaces, name) && namespaces[name]?.()) || {};
    loaded.set(namespace, texts);
  }
  return Object.hasOwn(texts, key) ? texts[key] : undefined;
}
