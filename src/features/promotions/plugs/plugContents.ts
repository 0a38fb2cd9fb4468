import { Platform } from 'react-native';
import { translate } from '@/core/l10n/translate';
import type { GenericPlug, GenericPlugElement, Plug, PlugImage, PlugNavigation } from '../plugSchemas';

/** Of a generic plug, each before those in it. */
const getElements = (element: GenericPlugElement): GenericPlugElement[] =>
  element.type === 'view' ? [element, ...element.props.children.flatMap(getElements)] : [element];

const getBottomButtons = ({ params: { bottomActions = {} } }: GenericPlug) => {
  const { primaryButton, secondaryButton, tertiaryButton } = bottomActions;
  return [primaryButton, secondaryButton, tertiaryButton].filter((button) => button !== undefined);
};

/** The plug stays when an account, the service or a screen refuses; a page outside never does. */
const mayBeRefused = ({ screen = 'link', tradingType, subSystem, endpoint }: PlugNavigation = {}): boolean =>
  screen !== 'link' || !!(tradingType ?? subSystem ?? endpoint);

/** Some button closes it, whatever happens. */
export const canLeavePlug = (plug: GenericPlug): boolean =>
  getBottomButtons(plug).some(({ navigation }) => !mayBeRefused(navigation)) ||
  getElements(plug.params.content).some(({ type, props }) => type === 'button' && !mayBeRefused(props.navigation));

const getOwnNavigations = (plug: Plug): (PlugNavigation | undefined)[] => {
  switch (plug.type) {
    case 'banner':
    case 'promo':
      return [plug.params.navigation];
    case 'generic':
      return [
        ...getBottomButtons(plug).map(({ navigation }) => navigation),
        ...getElements(plug.params.content).map(({ props }) => ('navigation' in props ? props.navigation : undefined)),
      ];
    case 'story':
      return plug.params.pages.flatMap(({ primaryButton, secondaryButton }) => [primaryButton?.navigation, secondaryButton?.navigation]);
    case 'navigation':
      return [plug.params];
  }
};

const getNestedPlugs = (plug: Plug): Plug[] =>
  getOwnNavigations(plug).flatMap((navigation) => (navigation?.screen === 'plug' ? [navigation.payload as Plug] : []));

/** Where a plug leads; after its own links, those of the plugs that it opens. */
export const extractNavigationsFromPlug = (plug: Plug): PlugNavigation[] => [
  ...getOwnNavigations(plug).filter((navigation) => navigation !== undefined),
  ...getNestedPlugs(plug).flatMap(extractNavigationsFromPlug),
];

function getElementKey({ type, props }: GenericPlugElement): string | undefined {
  return type === 'text' ? props.key : type === 'button' || type === 'tag' ? props.text : undefined;
}

const getOwnKeys = (plug: Plug): (string | undefined)[] => {
  switch (plug.type) {
    case 'banner':
      return [plug.params.title, plug.params.description];
    case 'promo':
      return [plug.params.text, plug.params.description, plug.params.buttonText];
    case 'generic':
      return [
        plug.params.title,
        plug.params.bottomActions?.finePrint,
        plug.params.bottomActions?.description,
        ...getBottomButtons(plug).map(({ text }) => text),
        ...getElements(plug.params.content).map(getElementKey),
      ];
    case 'story':
      return plug.params.pages.flatMap(({ title, caption, finePrint, subtitle, primaryButton, secondaryButton }) => [
        title,
        caption,
        finePrint,
        subtitle,
        primaryButton?.text,
        secondaryButton?.text,
      ]);
    case 'navigation':
      return [];
  }
};

/** Every text that it shows, or leads to in another plug. */
export const extractTranslationKeysFromPlug = (plug: Plug): string[] => [
  ...getOwnKeys(plug).filter((key) => key !== undefined),
  ...getNestedPlugs(plug).flatMap(extractTranslationKeysFromPlug),
];

/** What has to be there before a place on a page opens for it. */
export const getPicturesOfPlug = (plug: Plug): string[] => getImages(plug).flatMap(({ source }) => [source.light, source.dark]);

function getImages({ type, params }: Plug): PlugImage[] {
  if (type === 'banner') return [params.image];
  if (type !== 'generic') return [];
  return getElements(params.content).flatMap((element) => (element.type === 'image' ? [element.props] : []));
}

/** The platform's own text comes before the general one. */
export const getPlugTextKeys = (key: string): string[] => [`${key}.${Platform.OS}`, key];

/** Of titles and bottom buttons, where the general text comes first. */
export const getPlugTitleKeys = (key: string): string[] => getPlugTextKeys(key).toReversed();

export const hasAllTexts = (plug: Plug): boolean =>
  extractTranslationKeysFromPlug(plug).every((key) => translate(getPlugTextKeys(key)) !== undefined);
