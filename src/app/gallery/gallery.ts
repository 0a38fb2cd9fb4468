/*
 * Registers one screen for each entry of a table of names and loaders, then the gallery screen
 * that links to them and a tab that starts on its layout. All of this happens as a side effect of
 * importing the module. The table's keys supply the ids, the titles and the layout's list of
 * links, so a new section needs just one new entry. The sections themselves sit behind dynamic
 * imports, so registering them doesn't load their code. Where the tablet constraint holds, the
 * gallery stands beside a screen stack; elsewhere the single-column preset is used.
 */
import type { ComponentType } from 'react';
import { type LayoutStructure, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { registerTab } from '@/core/layout/tabs';
import { TabletLayoutDimensionsConstraint } from '@/core/layout/windowThresholds';

/** One page for each group of the design system's components. */
const sections: Record<string, () => Promise<ComponentType>> = {
  // A loader has to give the component itself, not its module, hence the `then` that picks out one
  // named export. The paths are literals, so the compiler notices when a section's file or export
  // is renamed. The key is not checked in that way, and changing it changes the screen's id as
  // well as its title.
  Colours: () => import('./ColoursSection').then((module) => module.ColoursSection),
  Texts: () => import('./TextsSection').then((module) => module.TextsSection),
  Flyouts: () => import('./FlyoutsSection').then((module) => module.FlyoutsSection),
  'Inline panel': () => import('./InlineFlyoutSection').then((module) => module.InlineFlyoutSection),
  Markup: () => import('./MarkupSection').then((module) => module.MarkupSection),
  Tags: () => import('./TagsSection').then((module) => module.TagsSection),
  Values: () => import('./KeyValuesSection').then((module) => module.KeyValuesSection),
  Widgets: () => import('./WidgetsSection').then((module) => module.WidgetsSection),
  Legacy: () => import('./LegacySection').then((module) => module.LegacySection),
  Buttons: () => import('./ButtonsSection').then((module) => module.ButtonsSection),
  Rows: () => import('./RowsSection').then((module) => module.RowsSection),
  Amounts: () => import('./AmountsSection').then((module) => module.AmountsSection),
  Inputs: () => import('./InputsSection').then((module) => module.InputsSection),
  Offers: () => import('./OffersSection').then((module) => module.OffersSection),
  'Small parts': () => import('./SmallPartsSection').then((module) => module.SmallPartsSection),
  'Legacy rows': () => import('./LegacyRowsSection').then((module) => module.LegacyRowsSection),
  Documents: () => import('./DocumentsSection').then((module) => module.DocumentsSection),
  Sliders: () => import('./SlidersSection').then((module) => module.SlidersSection),
  Dates: () => import('./DatesSection').then((module) => module.DatesSection),
  Numpad: () => import('./NumpadSection').then((module) => module.NumpadSection),
  List: () => import('./ListSection').then((module) => module.ListSection),
  Tables: () => import('./TablesSection').then((module) => module.TablesSection),
  'Sectioned lists': () => import('./SectionedListsSection').then((module) => module.SectionedListsSection),
  Search: () => import('./SearchSection').then((module) => module.SearchSection),
  'Tab views': () => import('./TabViewsSection').then((module) => module.TabViewsSection),
  'Collapsible tabs': () => import('./CollapsibleTabsSection').then((module) => module.CollapsibleTabsSection),
  Scrolling: () => import('./ScrollSection').then((module) => module.ScrollSection),
  Pages: () => import('./PagesSection').then((module) => module.PagesSection),
  Home: () => import('./HomeSection').then((module) => module.HomeSection),
  Ticket: () => import('./TicketSection').then((module) => module.TicketSection),
  Pies: () => import('./PiesSection').then((module) => module.PiesSection),
  Portfolios: () => import('./PortfoliosSection').then((module) => module.PortfoliosSection),
  Payments: () => import('./PaymentsSection').then((module) => module.PaymentsSection),
  'Loading and motion': () => import('./MotionSection').then((module) => module.MotionSection),
  Pictures: () => import('./PicturesSection').then((module) => module.PicturesSection),
  Avatars: () => import('./AvatarsSection').then((module) => module.AvatarsSection),
  Instruments: () => import('./InstrumentsSection').then((module) => module.InstrumentsSection),
  Charts: () => import('./ChartsSection').then((module) => module.ChartsSection),
  Icons: () => import('./IconsSection').then((module) => module.IconsSection),
  'Long texts': () => import('./LongTextsSection').then((module) => module.LongTextsSection),
  'Main tabs': () => import('./MainTabsSection').then((module) => module.MainTabsSection),
  Controls: () => import('./ControlsSection').then((module) => module.ControlsSection),
};

/**
 * Used both for registering the sections and for listing them as links, so that the two agree. The
 * name goes in unchanged: 'Small parts' gives 'gallerySmall parts', with its space. An empty name
 * would give 'gallery', the id of the screen that holds the list.
 */
const getId = (name: string) => `gallery${name}`;

/**
 * String keys such as these keep the order in which they were written, so the sections come out in
 * the order of the table. The registering is done while this array is built, once, when the module
 * is first evaluated.
 */
export const gallerySections = Object.entries(sections).map(([name, load]) => ({
  name,
  screen: registerScreen({ id: getId(name), header: { getTitle: () => name }, content: lazy<object>(load), defaultParams: {} }),
}));

/**
 * The left column names the gallery screen by its id, so it must match the one registered below,
 * while the right one shows the stack. Together they need at least 240 + 320 = 560 and take at
 * most 400 + 720 = 1120. Just the left one has a resize edge, on its right side.
 */
const wide: LayoutStructure = {
  type: 'columns',
  columns: [
    {
      type: 'column',
      id: 'galleryColumn',
      width: { min: 240, max: 400 },
      separators: { right: 1 },
      resize: { right: true },
      content: { type: 'detached-screen', id: 'gallery' },
    },
    { type: 'column', width: { min: 320, max: 720 }, separators: { right: 1 }, content: { type: 'screen-stack' } },
  ],
};

// The tab below refers to this screen's layout as 'gallery:default', so the two ids here and that
// string change together. The links name the gallery itself and each section's id; a test checks
// that listed ids are registered. From the preset only the structure is taken, because the id and
// the links are given here.
registerScreen({
  id: 'gallery',
  header: { getTitle: () => 'Design system' },
  defaultParams: {},
  content: lazy<object>(() => import('./GalleryScreenContent').then((module) => module.GalleryScreenContent)),
  layouts: {
    default: {
      id: 'default',
      links: { screens: ['gallery', ...Object.keys(sections).map(getId)], layouts: [] },
      structure: {
        type: 'condition',
        if: TabletLayoutDimensionsConstraint,
        then: wide,
        else: LayoutPresets.SingleColumn().default.structure,
      },
    },
  },
});

/** Every component of the design system in its states, for development and for the journeys' pictures: `/?gallery`, `/?gallery=Buttons&theme=navy`. */
export const galleryTab = registerTab({ id: 'gallery', layoutId: 'gallery:default' });
