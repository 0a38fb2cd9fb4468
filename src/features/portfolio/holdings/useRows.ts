import { replaceEqualDeep } from '@tanstack/query-core';
import { useMemo, useRef } from 'react';

/** The same list until its content differs: rows are drawn anew only then. */
export function useRows<Row>(build: () => readonly Row[], dependencies: readonly unknown[]): readonly Row[] {
  const last = useRef<readonly Row[]>([]);
  // oxlint-disable-next-line react/exhaustive-deps -- the caller says what it is built of
  return useMemo(() => (last.current = replaceEqualDeep(last.current, build())), dependencies);
}
