import { extractNavigationsFromPlug, extractTranslationKeysFromPlug } from './plugs/plugContents';
import { type Plug, PlugSchema } from './plugSchemas';

const text = (key: string, more: object = {}) => ({ type: 'text', props: { key, preset: 'Master', ...more } });
const generic = (content: object, bottomActions?: object, location = 'modal') => ({
  type: 'generic',
  name: 'generic',
  location,
  priority: 1,
  params: { content, bottomActions },
});
const to = (payload: object, screen = 'plug') => ({ screen, payload });
const banner = (navigation: object, more: object = {}) => ({
  type: 'banner',
  name: 'banner',
  location: 'home-tab',
  priority: 1,
  params: {
    title: 'a.title',
    description: 'a.description',
    dismissible: true,
    image: { width: 1, height: 1, source: { light: '', dark: '' } },
    navigation,
  },
  ...more,
});
const nested = generic(text('a'), { primaryButton: { text: 'b', navigation: to(generic(text('c'), { description: 'd' })) } });

test.each<[string, object, boolean]>([
  ['a kind that nobody knows', { ...banner({}), type: 'game' }, false],
  ['a place that nobody knows', banner({}, { location: 'cellar' }), false],
  ['a bare navigation on a page', { type: 'navigation', name: 'n', location: 'home-tab', priority: 1, params: {} }, false],
  ['an account of a kind that this app lacks', banner({ tradingType: 'GOLD' }), false],
  ['a link without an address', banner(to({}, 'link')), false],
  ['a link', banner(to({ url: 'https://x.example' }, 'link')), true],
  ['a banner that opens a banner', banner(to(banner({}))), false],
  ['one that opens a plug which belongs to a page', banner(to(generic(text('a'), undefined, 'home-tab'))), false],
  ['three plugs, each opening the next', banner(to(nested)), true],
  [
    'three plugs, the last of which can’t be read',
    banner(to(generic(text('a'), { primaryButton: { text: 'b', navigation: to({}) } }))),
    false,
  ],
  ['a story without a page', { type: 'story', name: 's', location: 'modal', priority: 1, params: { pages: [] } }, false],
  ['a width that no screen has', generic({ type: 'view', props: { children: [], width: 'wide' } }), false],
  ['a width in percent', generic({ type: 'view', props: { children: [], width: '50%' } }), true],
])('%s', (_, plug, isRead) => expect(PlugSchema.safeParse(plug).success).toBe(isRead));

test('all texts and ways of a plug are found, also those of the plugs that it leads to', () => {
  const plug = PlugSchema.parse(banner(to(nested))) as Plug;
  expect(extractTranslationKeysFromPlug(plug)).toEqual(['a.title', 'a.description', 'b', 'a', 'd', 'c']);
  expect(extractNavigationsFromPlug(plug)).toHaveLength(2);
});
