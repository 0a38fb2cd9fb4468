/*
 * Decides what the help desk says, without sending anything itself. `greet` opens a conversation
 * and `answer` reacts to each text, both returning a list of steps that the desk plays in order.
 * Nothing is remembered here: whether a person has taken over and whether a title exists is passed
 * in each time.
 */
import type { Customer } from '../customers';
import { articles } from './supportDeskArticles';

export type Person = { name: string; skin: string; hair: string; background: string };
/**
 * `satisfies` checks the entries but keeps their keys, so PersonId is exactly 'maya' or 'jonas'.
 */
export const people = {
  maya: { name: 'Maya', skin: '#C98B6B', hair: '#2B1D1A', background: '#F8E2C8' },
  jonas: { name: 'Jonas', skin: '#EBC3A2', hair: '#6B4A34', background: '#CFE6EE' },
} satisfies Record<string, Person>;
export type PersonId = keyof typeof people;

/** What the help desk posts, before it gets its id, its time and whoever says it. */
type Content = { type: string; text?: string; actions?: { type: 'reply'; text: string; payload?: string }[]; [name: string]: unknown };
/**
 * The variants have no tag; the desk tells them apart by which key is present. `types` is a time
 * in milliseconds.
 */
export type Step =
  | { by: 'bot' | PersonId; says: Content }
  | { by: 'bot' | PersonId; types: number }
  | { status: 'WORKING_ON_IT' | 'AWAITING_RESPONSE' | 'AGENT_IS_COMING_SOON' | 'NONE' }
  | { title: string }
  | { rating: string };

/**
 * Each reply carries its own words as payload, so a new button needs words that `answer` handles.
 * 'Talk to a person', for example, matches the pattern with 'person'.
 */
const text = (words: string, ...replies: string[]): Content => ({
  type: 'text',
  text: words,
  ...(replies.length > 0 && { actions: replies.map((reply) => ({ type: 'reply' as const, text: reply, payload: reply })) }),
});

/** How a conversation begins. */
export const greet = ({ firstName }: Customer): Step[] => [
  { by: 'bot', says: text(`Hello ${firstName}! What can we help you with?`) },
  {
    by: 'bot',
    says: {
      type: 'form',
      fields: [
        { type: 'select', _id: 'topic', name: 'topic', label: 'Topic', options: [{ name: 'other', label: 'Something else' }] },
        { type: 'text', _id: 'question', name: 'question', label: 'Initial question' },
      ],
    },
  },
];

/**
 * The status announces Maya before she types. With her first words the desk records her as the
 * person, which changes how later messages are answered.
 */
const takeOver = ({ firstName }: Customer): Step[] => [
  { status: 'AGENT_IS_COMING_SOON' },
  { by: 'bot', says: text('Maya takes over from here. She has read all of this.') },
  { by: 'maya', types: 1500 },
  { by: 'maya', says: text(`Hello ${firstName}, I’ve read your question.`) },
  { by: 'maya', says: text('Could you show me what it is about? A picture of a statement is enough.') },
  { status: 'AWAITING_RESPONSE' },
];

const rate: Step[] = [{ status: 'NONE' }, { by: 'bot', says: text('How was it to talk to Maya?', 'Good', 'Not so good') }];

/** What follows from what the customer has written. The first that matches counts. */
const answers: [pattern: RegExp, answer: (customer: Customer) => Step[]][] = [
  [
    /^(yes|yes, thank you|ja)$/i,
    () => [{ by: 'bot', says: text('Great. Knowledge is power. You can ask me another question at any time.') }],
  ],
  [/^(no|nein)$/i, () => [{ by: 'bot', says: text('Got it. Try rephrasing your question or start over.', 'Talk to a person') }]],
  [/live chat|person|human|mensch/i, takeOver],
];

/**
 * The address goes into the article links, so they point to the host that the client used.
 */
const suggest = (address: string): Step[] => [
  { by: 'bot', says: text('These may help:') },
  {
    by: 'bot',
    says: {
      type: 'carousel',
      items: articles.map(({ title, description, slug }) => ({ title, description, url: `${address}/articles/${slug}` })),
    },
  },
  { by: 'bot', says: text('Was this helpful?', 'Yes', 'No', 'Talk to a person') },
];

export function answer(
  words: string,
  customer: Customer,
  { hasPerson, isFirst, address }: { hasPerson: boolean; isFirst: boolean; address: string },
): Step[] {
  // Only the branches for feedback and for the bot use this. Longer words are cut to 60
  // characters.
  const title: Step[] = isFirst ? [{ title: words.slice(0, 60) }] : [];
  // Checked before anything else, so a rating gets thanks whether or not a person has taken over.
  if (/^(good|not so good|gut|nicht so gut)$/i.test(words.trim())) {
    return [
      ...title,
      { by: 'bot', says: text('Thanks for your feedback. If you need more help, you can ask another question at any time.') },
    ];
  }
  const known = answers.find(([pattern]) => pattern.test(words.trim()))?.[1];
  // The fixed answers count only while the bot is alone: 'yes' gets its set reply here, but Maya's
  // 'I’ll look into it.' later. Words without a match bring up the articles.
  if (!hasPerson) return [...title, ...(known?.(customer) ?? suggest(address))];
  if (words.startsWith(`${address}/uploads/`)) {
    return [
      { by: 'maya', types: 800 },
      { by: 'maya', says: text('Thank you, that’s what I needed. You hear from us tomorrow.') },
      { by: 'maya', says: text('Is there anything else?', 'No, that’s all') },
      { status: 'AWAITING_RESPONSE' },
    ];
  }
  // 'No, that’s all', the button offered after an upload, ends up here and leads to the question
  // for a rating.
  if (/that’s all|thank you|thanks|das war alles|danke/i.test(words)) return rate;
  return [
    { status: 'WORKING_ON_IT' },
    { by: 'maya', types: 800 },
    { by: 'maya', says: text('I’ll look into it.') },
    { status: 'AWAITING_RESPONSE' },
  ];
}
