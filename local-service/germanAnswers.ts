/*
 * Turns finished English answers into German after they have been composed, so the code that
 * writes them needs no knowledge of languages. A table pairs English phrases with German ones, and
 * those with gaps become regular expressions once, when the module loads. toGerman walks a value
 * and toGermanPage the text between tags, and both hand each string to write, which calls itself
 * for whatever fills a gap. writeFor covers papers that also use the app's own texts: it switches
 * the shared current language for the length of one call, then translates the result.
 */
import { addTextsForLanguageCode, getCurrentTranslationLanguageCode, setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import germanTexts from './germanTexts.json';

/** What the service writes itself. `{}` is what changes, in the same order. */
const phrases: Record<string, string> = {
  // Companies and funds
  '{} has been in business since {}. It serves customers in Britain and Ireland, and earns two thirds of its revenue there. The rest comes from licences and from its stores in Northern Europe. The founding family holds a third of the shares.':
    '{} gibt es seit {}. Die Kundschaft lebt in Großbritannien und Irland und bringt dort zwei Drittel des Umsatzes. Der Rest kommt aus Lizenzen und aus Läden in Nordeuropa. Der Gründerfamilie gehört ein Drittel der Aktien.',
  '{} is a coin that nobody issues and that anybody can send. Its price follows demand alone.':
    '{} ist ein Coin, den niemand herausgibt und den alle verschicken können. Sein Kurs folgt allein der Nachfrage.',
  '{} follows its index by holding what is in it.': '{} folgt seinem Index und hält, was darin ist.',
  Technology: 'Technologie',
  Finance: 'Finanzen',
  Industry: 'Industrie',
  Health: 'Gesundheit',
  Energy: 'Energie',
  Other: 'Sonstige',
  'United States': 'Vereinigte Staaten',
  'United Kingdom': 'Vereinigtes Königreich',
  Germany: 'Deutschland',
  Sweden: 'Schweden',
  'GBP Cash': 'Guthaben in GBP',

  // History
  'Withdrawal came back': 'Auszahlung zurückgekommen',

  // Rewards
  'Invest account': 'Invest',

  // Summaries by AI
  '{} sold more this year than last, and kept its costs in check.':
    '{} hat in diesem Jahr mehr verkauft als im letzten und die Kosten im Griff behalten.',
  '{} rose in most months of this year, with a quiet summer.':
    '{} ist in den meisten Monaten dieses Jahres gestiegen, mit einem ruhigen Sommer.',
  'This year': 'Dieses Jahr',
  'What to watch': 'Worauf es ankommt',
  'New orders came in faster than in spring.': 'Neue Aufträge kamen schneller als im Frühjahr.',
  'Energy costs remain the largest risk.': 'Energiekosten bleiben das größte Risiko.',
  'In short': 'In Kürze',
  'What moved it': 'Was es bewegt hat',
  Spread: 'Verteilung',
  '{} makes up {}% of what you have invested in {} holdings.': '{} macht {} % dessen aus, was Sie in {} Anlagen haben.',
  '{} makes up {}% of what you have invested in 1 holding.': '{} macht {} % dessen aus, was Sie angelegt haben.',
  '{} has done best so far.': '{} hat sich bisher am besten entwickelt.',
  '{} has done worst.': '{} hat sich am schlechtesten entwickelt.',
  '{}% of the account is invested, the rest is cash.': '{} % des Kontos sind angelegt, der Rest ist Guthaben.',
  'Its parts move much alike, so it rises and falls as one.': 'Seine Teile bewegen sich ähnlich, deshalb steigt und fällt er als Ganzes.',
  'Its parts move much alike.': 'Seine Teile bewegen sich ähnlich.',
  'Nothing spent yet': 'Noch nichts ausgegeben',
  '{}. {} spent since 1 {}.': '{}. {} ausgegeben seit dem 1. {}.',
  'As much as in the same days of {}': 'So viel wie an denselben Tagen im {}',
  '{} less than in the same days of {}': '{} weniger als an denselben Tagen im {}',
  '{} more than in the same days of {}': '{} mehr als an denselben Tagen im {}',
  '{} spent since 1 {}.': '{} ausgegeben seit dem 1. {}.',
  'Where it went': 'Wohin es ging',
  January: 'Januar',
  February: 'Februar',
  March: 'März',
  May: 'Mai',
  June: 'Juni',
  July: 'Juli',
  October: 'Oktober',
  December: 'Dezember',

  // The market
  'Orders for {instrument} that wait for their price stay in place while its market is closed.':
    'Orders für {instrument}, die auf ihren Kurs warten, bleiben bestehen, während der Markt geschlossen ist.',
  'Prices may move faster than usual when a market opens.': 'Wenn ein Markt öffnet, können sich Kurse schneller bewegen als sonst.',
  '{} in {}, as its office for statistics counts it. A figure above the forecast moves prices.':
    '{} ({}), wie das dortige Statistikamt es misst. Liegt die Zahl über der Prognose, bewegt das die Kurse.',
  Exports: 'Exporte',
  'Factory orders': 'Auftragseingang',
  Switzerland: 'Schweiz',
  Canada: 'Kanada',
  Australia: 'Australien',
  'Retail sales': 'Einzelhandelsumsätze',
  Unemployment: 'Arbeitslosigkeit',
  'House prices': 'Hauspreise',
  'Interest rate': 'Leitzins',
  'Oil stocks': 'Ölvorräte',
  'Bank holiday': 'Feiertag',

  // First lists
  'Long run': 'Auf lange Sicht',
  Dividends: 'Dividenden',
  'A hundred companies': 'Hundert Unternehmen',

  // Videos
  'Trading around the clock': 'Handeln rund um die Uhr',
  'How CFDs work': 'So funktionieren CFDs',
  'What leverage does': 'Was der Hebel bewirkt',
  'When positions are closed': 'Wann Positionen geschlossen werden',
  'Investing from the start': 'Anlegen von Anfang an',
  'What is a fund?': 'Was ist ein Fonds?',
  'One purchase, thousands of companies. How that works, what it costs, and when a single share is the better choice.':
    'Ein Kauf, Tausende Unternehmen. Wie das geht, was es kostet und wann eine einzelne Aktie besser ist.',
  'Your first share': 'Ihre erste Aktie',
  'From the search to the order, step by step. You need one pound and three minutes.':
    'Von der Suche bis zur Order, Schritt für Schritt. Sie brauchen ein Pfund und drei Minuten.',
  'When prices fall': 'Wenn Kurse fallen',
  'They will. What history says about waiting, selling and buying more.':
    'Das werden sie. Was die Geschichte über Warten, Verkaufen und Nachkaufen sagt.',
  'What a dividend is': 'Was eine Dividende ist',
  'Why companies share what they earn, and when the money arrives.':
    'Warum Unternehmen teilen, was sie verdienen, und wann das Geld kommt.',
  'Orders, explained': 'Orders, einfach erklärt',
  'Market, limit and stop: which one does what.': 'Markt, Limit und Stop: welche was tut.',
  'Spreading the risk': 'Das Risiko streuen',
  'Not all eggs in one basket, and how many baskets are enough.': 'Nicht alle Eier in einen Korb, und wie viele Körbe genügen.',
  'What inflation does': 'Was Inflation bewirkt',
  'Why money that lies still gets less.': 'Warum Geld, das nur herumliegt, weniger wird.',
  'Costs add up': 'Kosten summieren sich',
  'Half a percent a year, over thirty years.': 'Ein halbes Prozent im Jahr, dreißig Jahre lang.',
  'Reading a chart': 'Einen Chart lesen',
  'What it shows, and what it can’t.': 'Was er zeigt, und was er nicht zeigen kann.',
  'Currencies and you': 'Währungen und Sie',
  'Why a share in dollars moves twice.': 'Warum sich eine Aktie in Dollar doppelt bewegt.',
  'Thinking in decades': 'In Jahrzehnten denken',
  'A plan for those who don’t want to look every day.': 'Ein Plan für alle, die nicht jeden Tag nachsehen möchten.',
  'Questions from customers': 'Fragen unserer Kunden',
  'You asked, we answer.': 'Sie haben gefragt, wir antworten.',
  'Around the app': 'Rund um die App',
  'Make your first pie': 'Ihr erster Pie',
  'Several shares as one, with a plan of its own.': 'Mehrere Aktien als eine, mit einem eigenen Plan.',
  'Bring your portfolio along': 'Ihr Depot mitbringen',
  'How a transfer from another broker works.': 'So läuft ein Übertrag von einem anderen Broker.',

  // The help desk. What its bot says of itself the app translates.
  'Hello {}! What can we help you with?': 'Hallo {}! Wobei können wir Ihnen helfen?',
  Topic: 'Thema',
  'Something else': 'Etwas anderes',
  'Maya takes over from here. She has read all of this.': 'Ab hier übernimmt Maya. Sie hat alles gelesen.',
  'Hello {}, I’ve read your question.': 'Hallo {}, ich habe Ihre Frage gelesen.',
  'Hello {}, your bank has sent your {} back to us.': 'Hallo {}, Ihre Bank hat uns Ihre {} zurückgeschickt.',
  'Could you show me what it is about? A picture of a statement is enough.':
    'Könnten Sie mir zeigen, worum es geht? Ein Bild von einem Kontoauszug genügt.',
  'Could you show me the name on your account there?': 'Könnten Sie mir zeigen, auf welchen Namen Ihr Konto dort läuft?',
  'How was it to talk to Maya?': 'Wie war das Gespräch mit Maya?',
  Good: 'Gut',
  'Not so good': 'Nicht so gut',
  'These may help:': 'Das könnte helfen:',
  Yes: 'Ja',
  No: 'Nein',
  'Talk to a person': 'Mit einem Menschen sprechen',
  'Thank you, that’s what I needed. You hear from us tomorrow.': 'Danke, das habe ich gebraucht. Sie hören morgen von uns.',
  'Is there anything else?': 'Kann ich noch etwas für Sie tun?',
  'No, that’s all': 'Nein, das war alles',
  'I’ll look into it.': 'Ich sehe es mir an.',
  'You’re welcome.': 'Gern geschehen.',
  'All {} positions have arrived, worth {} this morning.': 'Alle {} Positionen sind angekommen, heute Morgen waren sie {} wert.',
  'Which one is missing?': 'Welche fehlt?',
  'Somebody will be with you soon.': 'Gleich ist jemand für Sie da.',
  'How long withdrawals take': 'Wie lange Auszahlungen dauern',
  'Cards, banks, weekends': 'Karten, Banken, Wochenenden',
  'Money leaves us on the day on which you ask for it.': 'Das Geld geht an dem Tag hinaus, an dem Sie darum bitten.',
  'Your bank may need one working day, and a card up to three.': 'Ihre Bank braucht vielleicht einen Werktag, eine Karte bis zu drei.',
  'When a withdrawal comes back': 'Wenn eine Auszahlung zurückkommt',
  'And where the money is then': 'Und wo das Geld dann ist',
  'Your bank sends it back if the account is closed, or in another name than yours.':
    'Ihre Bank schickt es zurück, wenn das Konto geschlossen ist oder nicht auf Ihren Namen läuft.',
  'It is in your Zelvio account then, usually after two working days.':
    'Dann liegt es auf Ihrem Konto bei Zelvio, meist nach zwei Werktagen.',
  'A payment that you don’t recognise': 'Eine Zahlung, die Sie nicht kennen',
  'Freeze your card, and tell us': 'Karte sperren und uns Bescheid geben',
  'Open the payment first: shops often go by another name at their bank.':
    'Öffnen Sie zuerst die Zahlung: Läden heißen bei ihrer Bank oft anders.',
  'If it isn’t yours, freeze the card at once, and talk to a person here.':
    'Ist sie nicht von Ihnen, sperren Sie die Karte gleich, und sprechen Sie hier mit einem Menschen.',

  // Papers
  '({})': '({})',
  '{}   {}   {}': '{}   {}   {}',
  '{}, page {}': '{}, Seite {}',
  'From {} to {}': 'Vom {} bis zum {}',
  'Cash before: {}': 'Guthaben davor: {}',
  'Cash at the end: {}': 'Guthaben am Ende: {}',
  'Monthly statement': 'Monatsauszug',
  Transactions: 'Umsätze',
  'What you hold': 'Ihr Bestand',
  'At the end of {}': 'Am Ende des {}',
  'Card statement': 'Kartenauszug',
  'Yearly summary {}': 'Jahresübersicht {}',
  'Dividends: {}': 'Dividenden: {}',
  'Costs and charges': 'Kosten und Gebühren',
  'Commission: none': 'Provision: keine',
  'Currency conversion: 0.15 %': 'Währungsumtausch: 0,15 %',
  'Custody: none': 'Verwahrung: keine Gebühr',
  'Annual tax statement {}': 'Jahressteuerbescheinigung {}',
  'Income: {}': 'Kapitalerträge: {}',
  'Exempt by your order: {}': 'Freigestellt durch Ihren Auftrag: {}',
  'Tax withheld: {}': 'Einbehaltene Steuern: {}',
  '1. Terms and conditions': '1. Geschäftsbedingungen',
  '2. Fees': '2. Gebühren',
  '3. Complaints': '3. Beschwerden',
  '{}  Shares and funds can lose value as well as gain it.': '{}  Aktien und Fonds können an Wert verlieren und gewinnen.',
  'Transfer authority': 'Übertragungsauftrag',
  'Consent to transfer': 'Zustimmung zum Übertrag',
  'Name: {}': 'Name: {}',
  'From: {}': 'Von: {}',
  'To: {}': 'An: {}',
  'Cash: all': 'Guthaben: alles',
  'Cash: {}': 'Guthaben: {}',
  'Sent as evidence': 'Als Nachweis gesendet',
  'Time,Name,What,Amount,Within the account,Currency,Status': 'Zeit,Name,Was,Betrag,Innerhalb des Kontos,Währung,Status',

  // Whatever stands before a figure is in German already.
  '{}: {}': '{}: {}',

  // Pages
  Approve: 'Zustimmen',
  Refuse: 'Ablehnen',
  'Go back without an answer': 'Ohne Antwort zurück',
  'Approve, and never go back': 'Zustimmen und nicht zurückkehren',
  'This page has ended': 'Diese Seite ist abgelaufen',
  'Please go back to the app.': 'Bitte gehen Sie zurück zur App.',
  'Thank you': 'Danke',
  'You can close this page.': 'Sie können diese Seite schließen.',
  'Zelvio would like to see your accounts and their numbers.': 'Zelvio möchte Ihre Konten und deren Nummern sehen.',
  'Pay {} {} to Zelvio from the account that ends in {}?': '{} {} an Zelvio zahlen, vom Konto mit der Endung {}?',
  'Let Zelvio collect up to {} {} ({}) from the account that ends in {}?':
    'Darf Zelvio bis zu {} {} ({}) vom Konto mit der Endung {} einziehen?',
  'Video identification': 'Videoprüfung',
  'An agent calls you now.': 'Sie werden jetzt angerufen.',
  'I’ve shown my document': 'Ich habe mein Dokument gezeigt',
  Help: 'Hilfe',
  'When do orders run?': 'Wann laufen Orders?',
  'As soon as the exchange opens. Until then you can cancel them.': 'Sobald die Börse öffnet. Bis dahin können Sie sie stornieren.',
  'Terms and conditions': 'Geschäftsbedingungen',
  'When do I get my share?': 'Wann bekomme ich meine Aktie?',
  'Once your friend has joined with your link and made their first deposit.':
    'Sobald jemand über Ihren Link dazugekommen ist und zum ersten Mal eingezahlt hat.',
  'Can I sell it at once?': 'Kann ich sie sofort verkaufen?',
  'Thirty days after it has arrived.': 'Dreißig Tage nachdem sie angekommen ist.',
  Rewards: 'Prämien',
  'Each code counts once. A free share is yours at once, and can be sold after 30 days.':
    'Jeder Code gilt einmal. Eine Gratisaktie gehört Ihnen sofort und lässt sich nach 30 Tagen verkaufen.',
};

/**
 * Entries keep the order of the table, and write takes the first pattern that fits, so the place
 * of a phrase is its priority. A narrow phrase has to stand above a wider one that would also
 * match, as 'Cash before: {}' stands above '{}: {}'. Only phrases with an empty pair of braces
 * come here. The one with {instrument} is looked up whole, and its German keeps that name in
 * braces for a later step to fill.
 */
const patterns = Object.entries(phrases)
  .filter(([english]) => english.includes('{}'))
  .map(([english, german]) => {
    // The fixed text between gaps has to match literally. Without the backslashes, the full stop
    // in '{}. {} spent since 1 {}.' would match any character, and the brackets in '({})' would
    // open a group of their own and shift the captured values. Braces and backslashes are not
    // escaped here, so a new phrase with a gap should do without them elsewhere.
    const parts = english.split('{}').map((part) => part.replace(/[.*+?^$()[\]|]/g, '\\$&'));
    // The anchors make a phrase cover the whole text, and each gap needs at least one character.
    // Gaps are lazy, so a text splits at the first place that works: 'Rent: May: £5.00' gives
    // 'Rent' and 'May: £5.00' under '{}: {}', and the second value is split again when write
    // receives it. A dot doesn't match a line break, so a value that runs over several lines fits
    // no gap. There is no g flag, so exec keeps no position between calls and the expressions can
    // be shared.
    return { pattern: new RegExp(`^${parts.join('(.+?)')}$`), german };
  });

/**
 * Tries the cheapest and most exact reading first: a whole phrase, then an amount, then a
 * percentage, then the patterns, and at last the text as it came. The recursion ends because each
 * pattern has fixed text besides its gaps, so a captured value is shorter than the text it came
 * from. toGermanPage passes this function straight to replace, which also hands over the offset
 * and the page, so a second parameter added here would receive the offset. Spaces around a text
 * count, since nothing is trimmed.
 */
function write(english: string): string {
  // Whole phrases come before patterns because some of them fit one too. 'Currency conversion:
  // 0.15 %' would otherwise be split by '{}: {}' into two parts that the table doesn't know, and
  // stay English. Object.hasOwn keeps a text such as 'constructor' from finding something
  // inherited from the object's prototype.
  if (Object.hasOwn(phrases, english)) return phrases[english]!;
  // £1,234.50 or 1234.50 GBP
  const [, minus = '', sign, amount, code = ''] = /^(-?)([£€$]?)(\d[\d,]*\.\d\d)( [A-Z]{3})?$/.exec(english) ?? [];
  // Both marks change in a single pass; replacing commas first and then full stops would turn the
  // new full stops into commas again. '-£1,234.50' becomes '-1.234,50 £', with the sign moved
  // behind the figure. A code such as ' GBP' was captured along with its space and stays where it
  // was. With neither sign nor code, as in '12.50', just the marks change. Amounts need exactly
  // two decimals to get here.
  if (amount) return `${minus}${amount.replace(/[,.]/g, (mark) => (mark === ',' ? '.' : ','))}${sign ? ` ${sign}` : code}`;
  // '-1.5%' becomes '-1,5 %', with a space that doesn't break, so the figure and its sign stay on
  // one line. A percentage without decimals, such as '12%', isn't matched here.
  if (/^-?\d+\.\d+%$/.test(english)) return english.replace('.', ',').replace('%', '\u00A0%');
  // How the order counts: '£1,234.50 more than in the same days of May. £80.00 spent since 1
  // June.' fits both '{}. {} spent since 1 {}.' and '{} spent since 1 {}.'. The first stands
  // higher in the table, so the text falls into the comparison with May, '£80.00' and 'June'.
  // Under the second, everything up to '£80.00' would be one value that no phrase covers, and it
  // would stay English.
  for (const { pattern, german } of patterns) {
    // slice(1) drops the full match and leaves one value for each gap. It makes a new array, so
    // shift below can empty it.
    const values = pattern.exec(english)?.slice(1);
    // Values go into the German gaps from left to right, so a translation must keep the English
    // order of its gaps and have as many of them. Each value is translated on its own first: 'May'
    // turns into 'Mai' and '£80.00' into '80,00 £'. The replacement is a function because replace
    // would read sequences such as $& in a plain string as instructions.
    if (values) return german.replace(/\{\}/g, () => write(values.shift() ?? ''));
  }
  // Names, and what customers have written themselves, mostly end here and go back unchanged. A
  // phrase missing from the table does too, so it shows up in English rather than as an error.
  return english;
}

/** Any answer, with its texts in German as far as they are known here. */
export function toGerman<Value>(value: Value): Value {
  // Neither the property name nor the place in the answer is looked at. A new phrase that equals a
  // code or an identifier used in some answer would be translated there as well.
  if (typeof value === 'string') return write(value) as Value;
  if (Array.isArray(value)) return value.map(toGerman) as Value;
  // Numbers, booleans, null and undefined go back as they are, and so does an object that isn't a
  // plain one, such as a Date or a Map. Object.entries would find nothing in those, and rebuilding
  // them would leave an empty object.
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype) return value;
  // Property names stay in English, since code reads them. A new object is built at each level, so
  // the value passed in, which may still be in use elsewhere, is not altered.
  return Object.fromEntries(Object.entries(value).map(([name, each]) => [name, toGerman(each)])) as Value;
}

/** Runs what writes papers with the app's own texts, in the language of whoever reads them. */
export function writeFor<Written>({ isGerman }: { isGerman: boolean }, write: () => Written): Written {
  // Here write is the parameter, which hides the function of the same name above. toGerman still
  // uses the module's own.
  if (!isGerman) return write();
  // The language is shared by the whole process, so the one found here has to be put back,
  // whichever it was.
  const before = getCurrentTranslationLanguageCode();
  // The texts are registered before the switch, so that German has its texts by the time write()
  // asks for one.
  addTextsForLanguageCode('de', germanTexts);
  setCurrentLanguageCode('de');
  try {
    // write has to finish synchronously. A promise would come back at once, the language would be
    // reset before the rest of the work had run, and toGerman would pass the promise through
    // untranslated. The app's texts are German by this point; toGerman takes care of the phrases
    // the service put between them.
    return toGerman(write());
  } finally {
    // This runs when write throws as well; otherwise a failed paper would leave later callers
    // writing in German.
    setCurrentLanguageCode(before);
  }
}

/** The texts between the tags of a page. */
export const toGermanPage = (page: string): string => page.replace(/(?<=>)[^<>]+(?=<)/g, write);
