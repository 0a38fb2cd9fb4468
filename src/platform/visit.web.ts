import type * as phone from './visit';

const KEY = 'visit';
const getLockName = (id: string) => `visit ${id}`;

let joined: string | undefined;

export const joinVisit: typeof phone.joinVisit = (id) => {
  if (joined === id) return;
  joined = id;
  // Stays while the tab is reloaded, and goes when it is closed.
  sessionStorage.setItem(KEY, id);
  // Held until then, for the others to see.
  void navigator.locks?.request(getLockName(id), { mode: 'shared' }, () => new Promise(() => {}));
};

export const isVisitOpen: typeof phone.isVisitOpen = async (id) => {
  if (sessionStorage.getItem(KEY) === id) return true;
  const { held = [] } = (await navigator.locks?.query()) ?? {};
  return held.some(({ name }) => name === getLockName(id));
};
