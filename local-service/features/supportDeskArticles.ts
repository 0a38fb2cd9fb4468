/**
 * Holds the help centre's articles and turns one into a web page. The slug ties the uses together:
 * the bot's carousel builds links from it, and the desk finds an article by it, so it has to be
 * unique and fit into a URL. Title and description appear in the carousel, the paragraphs on the
 * page.
 */
type Article = { id: number; slug: string; title: string; description: string; paragraphs: string[] };

/** What the help centre knows. */
export const articles: Article[] = [
  {
    id: 11,
    slug: 'how-long-withdrawals-take',
    title: 'How long withdrawals take',
    description: 'Cards, banks, weekends',
    paragraphs: ['Money leaves us on the day on which you ask for it.', 'Your bank may need one working day, and a card up to three.'],
  },
  {
    id: 12,
    slug: 'when-a-withdrawal-comes-back',
    title: 'When a withdrawal comes back',
    description: 'And where the money is then',
    paragraphs: [
      'Your bank sends it back if the account is closed, or in another name than yours.',
      'It is in your Zelvio account then, usually after two working days.',
    ],
  },
  {
    id: 13,
    slug: 'a-payment-that-you-dont-recognise',
    title: 'A payment that you don’t recognise',
    description: 'Freeze your card, and tell us',
    paragraphs: [
      'Open the payment first: shops often go by another name at their bank.',
      'If it isn’t yours, freeze the card at once, and talk to a person here.',
    ],
  },
];

/**
 * Texts go into the markup as they are, so a `<` or `&` in an article is read as HTML. The closing
 * tags of body and html may be left out in HTML.
 */
export const getArticlePage = ({ title, paragraphs }: Article): string =>
  `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><meta name="color-scheme" content="light dark"><title>${title}</title>
<body style="font: 17px/1.5 sans-serif; margin: 20px"><h1 style="font-size: 28px; line-height: 32px">${title}</h1>${paragraphs.map((text) => `<p>${text}</p>`).join('')}`;
