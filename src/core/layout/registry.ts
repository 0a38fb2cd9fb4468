import type { ComponentType, ReactNode } from 'react';
import type { Transaction } from '@/core/analytics/crashReporter';
import type { Translate } from '@/core/l10n/translate';
import type { ColorCode, Palette } from '@/core/ui/palettes';
import { type Cell, type LayoutDescriptor, buildLayoutId } from './layoutModel';
import type { OpenInfo, ScreenProps } from './screenProps';

export type Params = Record<string, unknown>;

export type HeaderVisibility = 'always' | 'never' | 'nav-only';

export type ScreenHeaderOptions<P extends object = Params> = {
  getTitle?: (translate: Translate, params: P) => string | undefined;
  /** Names the screen for screen readers, where its header shows no title. */
  getLabel?: (translate: Translate, params: P) => string | undefined;
  /** A second line under the title. */
  getDescription?: (translate: Translate, params: P) => string | undefined;
  /** "nav-only" keeps the buttons over the content and drops the rest. */
  headerVisibility?: HeaderVisibility | ((params: P) => HeaderVisibility);
  /** Stands in for the whole header. */
  HeaderComponent?: ComponentType<ScreenProps<P>>;
  TitleComponent?: ComponentType<ScreenProps<P>>;
  BackgroundComponent?: ComponentType<ScreenProps<P>>;
  /** On the right; with `use` the list may follow hooks. */
  buttons?:
    | readonly ComponentType<ScreenProps<P>>[]
    | { use: (props: ScreenProps<P>) => readonly (ReactNode | ComponentType<ScreenProps<P>>)[] };
  getNavigationButtonsColor?: (colors: Palette) => ColorCode;
  textAlignment?: 'left' | 'center' | (() => 'left' | 'center');
};

export type ScreenRegistration<P extends object = Params, Context extends object = Params> = {
  /** Unique, in camel case. */
  id: string;
  header?: ScreenHeaderOptions<P>;
  /** Wrap it in `lazy`, so that its code loads when it opens. */
  content: ComponentType<ScreenProps<P, Context>>;
  /** How it is presented by itself. Without one it only enters stacks that link it. */
  layouts?: Record<string, LayoutDescriptor>;
  /** For a screen drawn without having been opened: in a cell of its own, or first in a tab. */
  defaultParams?: P | (() => P);
  defaultContext?: (params: P) => Context;
  /** May refuse the opening, or open something else instead. */
  onWillOpen?: (params: P, info: OpenInfo) => void | { continue: boolean } | Promise<void | { continue: boolean }>;
  onDidOpen?: (params: P) => void;
  /** Stands before the content however the screen got on display, and decides whether to draw it. */
  guard?: ComponentType<ScreenProps<P> & { children: ReactNode }>;
  /** In a wider column the content stands in its middle. */
  maxWidth?: number;
  getContentBackgroundColor?: (colors: Palette) => ColorCode;
  /** False for a screen that comes and goes while the customer types on. */
  keyboardHandlingEnabled?: boolean;
  /** Parameters that may be kept on the device and named in logs; none by default. */
  persistableParams?: readonly (keyof P & string)[];
};

export type TabRegistration = {
  id: string;
  layoutId: string;
  tracing?: () => Transaction | undefined;
};

const screens = new Map<string, ScreenRegistration>();
const layouts = new Map<string, LayoutDescriptor>();
const components = new Map<string, ComponentType>();
const tabs: TabRegistration[] = [];
let intro: ComponentType | undefined;
let tabsFrame: ComponentType = () => null;

/** Filled while modules load, read when something is drawn. */
export const registry = {
  addScreen(screen: ScreenRegistration): void {
    screens.set(screen.id, screen);
    for (const [name, layout] of Object.entries(screen.layouts ?? {})) {
      const id = buildLayoutId(screen.id, name);
      const { screens: linked, layouts: linkedLayouts } = layout.links;
      // The screen itself leads the stacks of its layout.
      layouts.set(id, {
        ...layout,
        id,
        links: { screens: [screen.id, ...linked.filter((other) => other !== screen.id)], layouts: linkedLayouts },
      });
    }
  },
  getScreen: (screenId: string) => screens.get(screenId),
  getLayout: (layoutId: string) => layouts.get(layoutId),

  addComponent: ({ id, component }: { id: string; component: ComponentType }): void => void components.set(id, component),
  getComponent: (id: string) => components.get(id),

  addTab: (tab: TabRegistration): void => void tabs.push(tab),
  getTabs: (): readonly TabRegistration[] => tabs,

  setIntro: (next: { component: ComponentType }): void => void (intro = next.component),
  getIntro: () => intro,
  /** What surrounds the content of the main tabs: the app's header and tab bar. */
  setTabsFrame: (next: ComponentType): void => void (tabsFrame = next),
  getTabsFrame: () => tabsFrame,

  /** Every registered cell with that id; one id may stand in several layouts. */
  getCellsById(id: string): Cell[] {
    const found: Cell[] = [];
    const visit = (value: unknown): void => {
      if (typeof value !== 'object' || value === null) return;
      if ('content' in value && (value as Cell).id === id) found.push(value as Cell);
      Object.values(value).forEach(visit);
    };
    for (const layout of layouts.values()) visit(layout.structure);
    return found;
  },
};

export const registerComponent = registry.addComponent;
export const registerIntro = registry.setIntro;
export const registerTabsFrame = registry.setTabsFrame;
