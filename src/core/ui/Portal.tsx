import { Fragment, type ReactNode, createContext, useContext, useId, useLayoutEffect, useState } from 'react';
import { type Store, createAppStore } from '@/core/util/stores';

type Portals = Readonly<Record<string, readonly { id: string; content: ReactNode }[]>>;

const PortalContext = createContext<Store<Portals> | null>(null);

/** Portals and their hosts find each other within one of these: each screen and flyout has its own. */
export function PortalProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(() => createAppStore<Portals>('It goes with its screen', () => ({})));
  return <PortalContext.Provider value={store}>{children}</PortalContext.Provider>;
}

function usePortalStore(): Store<Portals> {
  const store = useContext(PortalContext);
  if (!store) throw new Error('Portals need a PortalProvider around them');
  return store;
}

/** Shows what the portals of that name hold. Contexts reach it from around the host. */
export function PortalHost({ name }: { name: string }) {
  const useStore = usePortalStore();
  return useStore((portals) => portals[name])?.map(({ id, content }) => <Fragment key={id}>{content}</Fragment>);
}

export function useIsPortalFilled(name: string): boolean {
  const useStore = usePortalStore();
  return useStore((portals) => (portals[name]?.length ?? 0) > 0);
}

/** Draws its children where the host of that name stands. */
export function Portal({ name, children }: { name: string; children?: ReactNode }): null {
  const store = usePortalStore();
  const id = useId();
  useLayoutEffect(() => {
    const entries = store.getState()[name] ?? [];
    const next = { id, content: children };
    const isThere = entries.some((entry) => entry.id === id);
    store.setState({ [name]: isThere ? entries.map((entry) => (entry.id === id ? next : entry)) : [...entries, next] });
  }, [store, name, id, children]);
  useLayoutEffect(
    () => () => store.setState((portals) => ({ [name]: portals[name]?.filter((entry) => entry.id !== id) })),
    [store, name, id],
  );
  return null;
}
