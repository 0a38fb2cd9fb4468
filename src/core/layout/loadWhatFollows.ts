import { canScriptsBeMissing } from '@/platform/appScripts';
import { ROOT_LAYER_ID } from './layers';
import { DefaultScreenLayoutId, buildLayoutId } from './layoutModel';
import { preload } from './lazy';
import { getPlaceOnTop, getTopLayout } from './places';
import { registry } from './registry';

/** The screens that the one on display leads on to: one of them will tell what became of what the customer sends there. */
function findWhatFollows(): readonly string[] {
  const place = getPlaceOnTop();
  if (!place) return [];
  const { layout, screens } = getTopLayout(place);
  const top = screens.getState().routes.at(-1)?.screenId ?? '';
  const own = registry.getLayout(buildLayoutId(top, DefaultScreenLayoutId))?.links.screens ?? [];
  if (place.layerId !== ROOT_LAYER_ID) return [...layout.links.screens, ...own];
  // A tab links whatever can be reached from it.
  return layout.links.screens[0] === top ? [] : own;
}

/** Nothing to wait for on a phone, which has all code. */
export function loadWhatFollows(): Promise<unknown> | undefined {
  if (!canScriptsBeMissing) return undefined;
  const screens = [...new Set(findWhatFollows())].map(registry.getScreen);
  return Promise.all(screens.flatMap((screen) => [screen?.content, screen?.header?.HeaderComponent, screen?.guard]).map(preload));
}
