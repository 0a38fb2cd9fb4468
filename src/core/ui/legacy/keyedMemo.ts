import { type DependencyList, useState } from 'react';

type KeyedMemo = <T>(key: string, create: () => T, dependencies: DependencyList) => T;

/** Keeps a value for each key until its dependencies change, also for keys that are made while drawing. */
export function createKeyedMemo(): KeyedMemo {
  const entries = new Map<string, { value: unknown; dependencies: DependencyList }>();
  return <T>(key: string, create: () => T, dependencies: DependencyList) => {
    const kept = entries.get(key);
    const isCurrent =
      kept?.dependencies.length === dependencies.length && kept.dependencies.every((value, index) => Object.is(value, dependencies[index]));
    if (isCurrent) return kept.value as T;
    const value = create();
    entries.set(key, { value, dependencies });
    return value;
  };
}

/** @public */
export const useMemoWithId = (): KeyedMemo => useState(createKeyedMemo)[0];
