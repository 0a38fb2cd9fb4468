import { useMemo, useRef } from 'react';
import type { Transaction } from './crashReporter';

/** Measures a step of the parent from the render that first names it. The caller finishes it, also once the name is gone. */
export function useTransaction(parent: Transaction | undefined, name: string | undefined): Pick<Transaction, 'finish'> {
  const latest = useRef<Transaction>(undefined);
  latest.current = useMemo(() => (name ? parent?.child(name) : undefined), [parent, name]) ?? latest.current;
  return useMemo(() => ({ finish: (status) => latest.current?.finish(status) }), []);
}
