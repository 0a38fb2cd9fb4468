import { type LayoutDescriptor, DefaultScreenLayoutId, LayoutPresets, createTabBesideDetails } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import { InstrumentScreenIds } from '@/features/instruments/instrumentScreenIds';

const id = 'social';

/** Fills the column beside the lists until something is opened in it. */
const nothingOpenScreen = registerScreen({
  id: 'socialNothingOpen',
  header: { headerVisibility: 'never' },
  defaultParams: {},
  layouts: LayoutPresets.SingleColumn(),
  content: lazy<object>(() => import('./NothingOpenScreenContent').then((module) => module.NothingOpenScreenContent)),
});

const beside: LayoutDescriptor = {
  id: DefaultScreenLayoutId,
  links: { screens: [id, nothingOpenScreen.id, ...SocialScreenIds, ...InstrumentScreenIds], layouts: [] },
  structure: createTabBesideDetails(
    { type: 'column', width: { min: 320, max: 450 }, separators: { right: 1 }, content: { type: 'detached-screen', id } },
    { type: 'column', width: { min: 320, max: 600 }, separators: { right: 1 }, content: { type: 'screen-stack' } },
  ),
};

/** The social area's main tab. */
registerScreen({
  id,
  header: { HeaderComponent: lazy<object>(() => import('./SocialTabHeader').then((module) => module.SocialTabHeader)) },
  defaultParams: {},
  layouts: { default: beside },
  content: lazy<object>(() => import('./SocialScreenContent').then((module) => module.SocialScreenContent)),
});
