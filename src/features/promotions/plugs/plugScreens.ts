/*
 * Registers a screen and a flyout for generic plugs and a screen for stories, each loading its
 * content lazily. Opening a generic plug marks it as seen by name and location; the story screen
 * does no such marking.
 */
import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import type { Translate } from '@/core/l10n/translate';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { GenericPlug, StoryParams } from '../plugSchemas';
import { canLeavePlug, getPlugTitleKeys } from './plugContents';
import { maybeMarkPlugAsSeen } from './seenPlugs';

type Params = { plug: GenericPlug };

/**
 * A plug without a title gets no lookup at all.
 */
const getTitle = (translate: Translate, { plug: { params } }: Params) =>
  params.title && translate(getPlugTitleKeys(params.title), formatServiceValues(params.titleParams));
const markAsSeen = ({ plug }: Params) => void maybeMarkPlugAsSeen(plug.name, plug.location);

export const plugScreen = registerScreen<Params>({
  id: 'plug',
  header: {
    getTitle,
    // A header is left out only if the plug isn't dismissible and some button is sure to close it.
    // With a single button to `cardsNewCard`, which may refuse, the header stays, or the customer
    // could be stuck.
    headerVisibility: ({ plug }) => (plug.params.dismissible || !canLeavePlug(plug) ? 'always' : 'never'),
  },
  layouts: LayoutPresets.SingleColumn([]),
  content: lazy(() => import('./PlugScreenContent').then((module) => module.PlugScreenContent)),
  onDidOpen: markAsSeen,
});

export const plugFlyout = registerFlyout<Params>({
  id: 'plugFlyout',
  header: { getTitle },
  content: lazy(() => import('./PlugFlyoutContent').then((module) => module.PlugFlyoutContent)),
  onDidOpen: markAsSeen,
});

export const storyScreen = registerScreen<StoryParams>({
  id: 'story',
  header: {
    headerVisibility: 'never',
    // With the header hidden, the first page's title serves as the label; a story without pages
    // has none.
    getLabel: (translate, { pages: [page] }) =>
      page?.title && translate(getPlugTitleKeys(page.title), formatServiceValues(page.titleParams)),
  },
  layouts: LayoutPresets.SingleColumn([]),
  content: lazy(() => import('../story/StoryScreenContent').then((module) => module.StoryScreenContent)),
});
