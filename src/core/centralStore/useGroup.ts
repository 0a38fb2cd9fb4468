import type { Action } from '@reduxjs/toolkit';
import { useEffect } from 'react';
import { dispatch, getReduxState, useReduxState } from './centralStore';
import type { SortBy } from './createGroupSlice';

type HoldableSlice<Entity, Group> = {
  name: string;
  actions: {
    group: {
      createIfNotExists: (groupId: string, group: { state: Group; sortBy?: SortBy<Entity> }) => Action;
      ref: (groupId: string) => Action;
      unref: (groupId: string) => Action;
    };
  };
};

const selectResets = (name: string) => (state: Record<string, { resets: number }>) => state[name]?.resets ?? 0;

/** Creates the group when it isn't there, and keeps it until the returned function releases this one hold. */
export function holdGroup<Entity, Group>(
  { name, actions }: HoldableSlice<Entity, Group>,
  groupId: string,
  group: { state: Group; sortBy?: SortBy<Entity> },
): () => void {
  dispatch(actions.group.createIfNotExists(groupId, group));
  dispatch(actions.group.ref(groupId));
  const resets = getReduxState(selectResets(name));
  let isHeld = true;
  return () => {
    // A reset took the group, and with it this hold: one of that name belongs to others now.
    if (isHeld && getReduxState(selectResets(name)) === resets) dispatch(actions.group.unref(groupId));
    isHeld = false;
  };
}

/** Holds the group while the component is there, and creates it again when a reset took it. */
export function useGroup<Entity, Group>(slice: HoldableSlice<Entity, Group>, groupId: string, state: Group, sortBy?: SortBy<Entity>): void {
  const resets = useReduxState(selectResets(slice.name));
  useEffect(() => {
    return holdGroup(slice, groupId, { state, sortBy });
    // oxlint-disable-next-line react/exhaustive-deps -- the initial state counts when the group is created, not later
  }, [slice, groupId, resets]);
}
