/*
 * Builds the promotions offered inside the app, together with their texts and one drawing. Plugs
 * carry text keys instead of wording, so a key used in createPlugs needs its entry in
 * promotionTexts, and a name in braces there has to match a param passed beside the key. The
 * helpers for pictures and offer rows come first, then the offer, then the list that embeds it.
 * The result depends on nothing but the two arguments: the host goes into the URLs, and the time
 * sets the offer's deadline.
 */
import type { z } from 'zod';
import { Time } from '@/core/util/time';
import type { PlugLocationConfigurationSchema, PlugSchema } from '@/features/promotions/plugSchemas';

/**
 * The input side of a zod schema is the shape before parsing, so a plug is written here as it
 * would be sent, and what the schema fills in by default may be left out.
 */
type Plug = z.input<typeof PlugSchema>;
type Configuration = z.input<typeof PlugLocationConfigurationSchema>;

/** Published after the app: it has to fetch them. */
export const promotionTexts = {
  'plug.start.caption': 'New here?',
  'plug.start.title': 'Let your money see the world',
  'plug.start.subtitle': 'Start with any amount, and withdraw it whenever you like. It may be worth less by then.',
  'plug.start.add': 'Deposit',
  'plug.later': 'Not now',
  'plug.isa.title': 'Move your ISA here',
  'plug.isa.reward': 'and get £100',
  'plug.isa.offer': '{reward} for moving your ISA',
  'plug.isa.least': 'Move at least',
  'plug.isa.least.value': '{least}',
  'plug.isa.by': 'Send the form by',
  'plug.isa.by.value': '{by}',
  'plug.isa.start': 'Start the transfer',
  'plug.isa.once': 'Once per customer.',
  'plug.card.text': 'Money back when you pay',
  'plug.card.description': 'With a card that costs nothing',
  'plug.card.button': 'Get a card',
  'plug.lending.title': 'Your shares can earn, too',
  'plug.lending.description': 'Lend them, and get paid daily',
  'plug.crypto.tag': 'New',
  'plug.crypto.text': 'Test yourself on crypto notes',
  'plug.news.title': 'Longer trading hours',
  'plug.news.text': 'You can now trade many shares from ten in the morning until one at night.',
  'plug.news.more': 'How it works',
  'plug.news.close': 'Got it',
  'plug.transfer.text': 'Leaving? Save your tax reports first',
  'plug.transfer.button': 'See them',
};

/**
 * The text is a key of promotionTexts. The navigation is present but empty, so the button names no
 * screen to go to.
 */
const notNow = { text: 'plug.later', navigation: {} };

/** What one customer is offered: each kind of plug, two in a carousel, and one that leads to another. */
export function createPlugs(host: string, now: number): { plugs: Plug[]; locationConfigurations: Configuration[] } {
  // Gives the size and both colour variants of one drawing, so a name needs a light and a dark
  // file. The size is only passed along and doesn't enter the URL: gift_small serves at 180 by 160
  // in the offer and at 115 by 105 in the banner, where the query is what tells the two requests
  // apart.
  const picture = (name: string, width: number, height: number, query = '') => {
    // The query goes after the extension: gift_small with '?banner' ends in
    // gift_small_light.svg?banner for the light variant.
    const at = (variant: string) => `http://${host}/live/stories/${name}_${variant}.svg${query}`;
    return { width, height, source: { light: at('light'), dark: at('dark') } };
  };
  // One row of the offer, with a label on the left and its value on the right. The name does three
  // jobs: 'least' picks the label plug.isa.least, the value text plug.isa.least.value, and the
  // param that fills {least} in that text. A new row therefore needs both entries in
  // promotionTexts, with the placeholder spelled like the name.
  const fact = (name: string, value: unknown) => ({
    type: 'view',
    props: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      alignItems: 'center',
      children: [
        { type: 'text', props: { key: `plug.isa.${name}`, preset: 'DescriptionLight', color: 'text2' } },
        { type: 'text', props: { key: `plug.isa.${name}.value`, preset: 'ContentRegular', params: { [name]: value } } },
      ],
    },
  });
  // A whole plug that isn't in the list itself: the isa banner below carries it as the payload of
  // its navigation, so it is reached from there. The deadline is 30 days after now, cut to the UTC
  // date: 15 September 2026 at 21:00 UTC gives 2026-10-15. The reward of 100 is stated here as an
  // amount and again as fixed wording in plug.isa.reward, so the two must change together.
  const offer = {
    type: 'generic',
    name: 'isa-offer',
    location: 'modal',
    priority: 0,
    params: {
      dismissible: true,
      content: {
        type: 'view',
        props: {
          paddingHorizontal: 20,
          gap: 12,
          alignItems: 'stretch',
          children: [
            {
              type: 'view',
              props: { alignItems: 'center', children: [{ type: 'image', props: picture('gift_small', 180, 160) }] },
            },
            {
              type: 'text',
              props: {
                key: 'plug.isa.offer',
                params: { reward: { amount: 100, currency: 'GBP' } },
                preset: 'Heading',
                textAlign: 'center',
                lineHeight: 'compact',
              },
            },
            fact('least', { amount: 10_000, currency: 'GBP' }),
            fact('by', { date: new Date(now + 30 * Time.DAY).toISOString().slice(0, 10), format: '1 January' }),
          ],
        },
      },
      bottomActions: {
        primaryButton: { text: 'plug.isa.start', navigation: { screen: 'portfolioTransfersDashboard' } },
        secondaryButton: { text: 'plug.later' },
        finePrint: 'plug.isa.once',
      },
    },
  };
  // The annotation has the compiler check each entry against the schema's input type. Several
  // plugs can share a location and differ in priority: the modal has 30 and 10, the portfolio
  // header 10 and 5. The story refers to its image by key, while the banners carry full URLs from
  // picture.
  const plugs: Plug[] = [
    {
      type: 'story',
      name: 'start',
      location: 'modal',
      priority: 30,
      params: {
        pages: [
          {
            name: 'start-page',
            theme: 'dark',
            layout: 'full-screen',
            media: { type: 'image', uriKey: 'planet.svg' },
            caption: 'plug.start.caption',
            title: 'plug.start.title',
            subtitle: 'plug.start.subtitle',
            primaryButton: { text: 'plug.start.add', navigation: { screen: 'deposit' } },
            secondaryButton: notNow,
          },
        ],
      },
    },
    {
      type: 'generic',
      name: 'trading-hours',
      location: 'flyout',
      priority: 20,
      params: {
        title: 'plug.news.title',
        content: {
          type: 'view',
          props: { padding: 20, children: [{ type: 'text', props: { key: 'plug.news.text', preset: 'ContentLight' } }] },
        },
        bottomActions: {
          primaryButton: { text: 'plug.news.close' },
          tertiaryButton: {
            text: 'plug.news.more',
            navigation: { screen: 'link', payload: { url: `http://${host}/live/documents/help.html` } },
          },
        },
      },
    },
    { type: 'navigation', name: 'messages', location: 'modal', priority: 10, params: { screen: 'messages', payload: {} } },
    {
      type: 'banner',
      name: 'isa',
      location: 'home-tab',
      priority: 10,
      params: {
        title: 'plug.isa.title',
        description: 'plug.isa.reward',
        image: picture('gift_small', 115, 105, '?banner'),
        dismissible: true,
        navigation: { screen: 'plug', payload: offer },
      },
    },
    {
      type: 'promo',
      name: 'card',
      location: 'portfolio-header',
      priority: 10,
      params: {
        text: 'plug.card.text',
        description: 'plug.card.description',
        buttonText: 'plug.card.button',
        navigation: { screen: 'cardsNewCard' },
      },
    },
    {
      type: 'banner',
      name: 'lending',
      location: 'portfolio-header',
      priority: 5,
      params: {
        title: 'plug.lending.title',
        description: 'plug.lending.description',
        image: picture('coins_small', 115, 105, '?banner'),
        dismissible: true,
        navigation: { screen: 'shareLending' },
      },
    },
    {
      type: 'generic',
      name: 'crypto-notes',
      location: 'tradable-instrument-header',
      priority: 1,
      params: {
        content: {
          type: 'view',
          props: {
            id: 'crypto-notes',
            navigation: { screen: 'cryptoEtnUnlock' },
            flexDirection: 'row',
            alignItems: 'center',
            gap: 10,
            padding: 12,
            borderRadius: 15,
            backgroundColor: 'altBackground',
            children: [
              { type: 'tag', props: { preset: 'Small', text: 'plug.crypto.tag', backgroundColor: 'highlightBrand' } },
              { type: 'text', props: { key: 'plug.crypto.text', preset: 'DescriptionStrong', flexShrink: 1, flexGrow: 1 } },
              { type: 'icon', props: { name: 'direction-direction-forward-thickness-default', size: 14, color: 'altIcon' } },
            ],
          },
        },
      },
    },
    {
      type: 'promo',
      name: 'tax-reports',
      location: 'portfolio-transfers-outgoing-tab',
      priority: 1,
      params: { text: 'plug.transfer.text', buttonText: 'plug.transfer.button', navigation: { screen: 'history' } },
    },
  ];
  // The name has to equal the location string of the plugs it configures. Here that covers the
  // card promo and the lending banner, which form the carousel and change every six seconds. The
  // other locations get no configuration.
  return { plugs, locationConfigurations: [{ name: 'portfolio-header', type: 'CAROUSEL', automaticScrollSeconds: 6 }] };
}

/** The picture of the story: it fills any screen. */
export const planet = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 390 844" preserveAspectRatio="xMidYMid slice">
<defs><linearGradient id="sky" x1="0" y1="0" x2="0.5" y2="1"><stop stop-color="#2A1C8C"/><stop offset="0.55" stop-color="#5146EA"/><stop offset="1" stop-color="#0B0A20"/></linearGradient>
<radialGradient id="ball" cx="0.35" cy="0.3" r="0.85"><stop stop-color="#B4ABFF"/><stop offset="0.5" stop-color="#7468F0"/><stop offset="1" stop-color="#3A2FB4"/></radialGradient></defs>
<rect width="390" height="844" fill="url(#sky)"/>
<path d="M390 90C220 160 130 300 120 470S60 700 0 760V844H390Z" fill="#fff" opacity="0.05"/>
<g fill="none" stroke-linecap="round"><path d="M45 372C25 340 150 270 262 238S372 236 352 268" stroke="#C9A28C" stroke-width="9" opacity="0.7"/></g>
<circle cx="198" cy="318" r="106" fill="url(#ball)"/>
<path d="M45 372C62 402 190 372 280 322S372 244 352 268" fill="none" stroke="#FFB84D" stroke-width="9" stroke-linecap="round"/>
<g fill="#FFB84D"><circle cx="62" cy="152" r="14"/><circle cx="304" cy="118" r="8"/><circle cx="84" cy="492" r="9"/><circle cx="330" cy="470" r="16"/><circle cx="352" cy="344" r="5"/></g>
<g fill="none" stroke="#FFE1AE" stroke-width="2"><circle cx="62" cy="152" r="9"/><circle cx="330" cy="470" r="10"/></g></svg>`;
