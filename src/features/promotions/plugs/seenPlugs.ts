/*
 * Remembers which plugs were seen at which location, in memory for the customer and in the
 * persisted state that the app supplies. A plug counts as seen as soon as either knows of it.
 */
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { createCustomerStore } from '@/core/util/stores';
import { plugsGlobalConfigStore } from '../plugsConfiguration';

/** Since the log-in. The service may not know of them yet. */
const useSeenPlugs = createCustomerStore<{ ids: readonly string[] }>(() => ({ ids: [] }));

const toId = (name: string, location: string) => `${location}/${name}`;

type Seen = Record<string, unknown>;
/** At which places the plug of that name was seen. */
const readLocations = (seen: Seen, name: string): readonly unknown[] => {
  // The own-property check keeps a plug named like something every object inherits from looking
  // seen. A single value is read as a list of one.
  const locations = Object.hasOwn(seen, name) ? seen[name] : [];
  return Array.isArray(locations) ? locations : [locations];
};

export const isPlugSeen = (seen: Seen, name: string, location: string): boolean =>
  useSeenPlugs.getState().ids.includes(toId(name, location)) || readLocations(seen, name).includes(location);

/** Written once for each plug and place. */
export async function maybeMarkPlugAsSeen(name: string, location: string): Promise<void> {
  const { ids } = useSeenPlugs.getState();
  const id = toId(name, location);
  if (ids.includes(id)) return;
  // Noted before the first wait, so a second call for the same plug stops above.
  useSeenPlugs.setState({ ids: [...ids, id] });
  const stamp = getSessionStamp();
  const { getPersistedPlugSeenState, setPersistedPlugSeenState } = plugsGlobalConfigStore.get();
  const seen = (await getPersistedPlugSeenState()) ?? {};
  const locations = readLocations(seen, name);
  // The customer may have changed during the read, and the next one's record must not get this
  // entry. Earlier locations are written along: `modal` becomes `modal` and `flyout`.
  if (isCurrentCustomer(stamp) && !locations.includes(location)) setPersistedPlugSeenState(name, [...locations, location]);
}
