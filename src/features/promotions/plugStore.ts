import { replaceEqualDeep } from '@tanstack/query-core';
import { uniq } from '@/core/util/collections';
import { createCustomerStore, createReader } from '@/core/util/stores';
import type { Plug, PlugLocation, PlugLocationConfiguration } from './plugSchemas';

type PlugsContent = {
  /** Each can be shown as a whole: what lacks a text or a picture isn't among them yet. */
  plugs: readonly Plug[];
  locationConfigurations: readonly PlugLocationConfiguration[];
  /** A place opens when it has something to show. */
  loadedLocations: readonly PlugLocation[];
};
type PlugsStore = PlugsContent & {
  /** What the service has sent, in its order. */
  knownPlugs: readonly Plug[];
  deletePlugByNameAndLocation: (name: string, location: string) => void;
};

export const isSamePlug = (one: Pick<Plug, 'name' | 'location'>, other: Pick<Plug, 'name' | 'location'>): boolean =>
  one.name === other.name && one.location === other.location;

export const usePlugsStore = createCustomerStore<PlugsStore>((set) => ({
  knownPlugs: [],
  plugs: [],
  locationConfigurations: [],
  loadedLocations: [],
  deletePlugByNameAndLocation: (name, location) =>
    set(({ knownPlugs, plugs }) => {
      const isKept = (plug: Plug) => plug.name !== name || plug.location !== location;
      return { knownPlugs: knownPlugs.filter(isKept), ...withLocations(plugs.filter(isKept)) };
    }),
}));

const withLocations = (plugs: readonly Plug[]) => ({ plugs, loadedLocations: uniq(plugs.map(({ location }) => location)) });

/** What hasn't changed stays the same object, so that nothing is drawn anew for it. */
export function setKnownPlugs(next: readonly Plug[], locationConfigurations = usePlugsStore.getState().locationConfigurations): void {
  const { knownPlugs, ...before } = usePlugsStore.getState();
  usePlugsStore.setState({
    knownPlugs: next.map((plug) => replaceEqualDeep(knownPlugs.find(isSamePlug.bind(null, plug)), plug)),
    locationConfigurations: replaceEqualDeep(before.locationConfigurations, locationConfigurations),
  });
}

/** Until its new form can be shown, a plug stays in the one before. */
export function showPlugs(canBeShown: (plug: Plug) => boolean): void {
  const { knownPlugs, ...before } = usePlugsStore.getState();
  const plugs = knownPlugs.flatMap((plug) => [plug, ...before.plugs.filter(isSamePlug.bind(null, plug))].find(canBeShown) ?? []);
  const next = withLocations(plugs);
  usePlugsStore.setState({
    plugs: replaceEqualDeep(before.plugs, next.plugs),
    loadedLocations: replaceEqualDeep(before.loadedLocations, next.loadedLocations),
  });
}

const byPriority = (one: Plug, other: Plug) => other.priority - one.priority;

/** The first to be shown comes first. */
export const sortPlugsOfLocation = (plugs: readonly Plug[], location: string): Plug[] =>
  plugs.filter((plug) => plug.location === location).toSorted(byPriority);

const read = createReader(usePlugsStore);

/** By the name of its place: the one that comes first there. */
export const [, useGetPlugById] = read(({ plugs }, location: string) => sortPlugsOfLocation(plugs, location)[0]);

/** There is an offer for the place, and all that it shows has come. */
export const [getIsPlugLocationLoaded, useIsPlugLocationLoaded] = read(({ loadedLocations }, location: string) =>
  (loadedLocations as readonly string[]).includes(location),
);
