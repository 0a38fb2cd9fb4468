import type { Reducer } from '@reduxjs/toolkit';
import type { Workflow } from './createWorkflow';

/** `empty` is for a slice that keeps something when its data is dropped; any other begins anew. */
export type RegisteredSlice = { name: string; reducer: Reducer; empty?: (state: never) => unknown };

/** What a feature gives the app: one record in its `register….ts`, listed in `app/registrations.ts`. */
export type Feature = {
  /** Emptied when the account changes. */
  accountSlices?: readonly RegisteredSlice[];
  /** Emptied when the customer changes, and at log-out. */
  customerSlices?: readonly RegisteredSlice[];
  /** Never emptied: what they hold is nobody's. */
  slices?: readonly RegisteredSlice[];
  workflows?: readonly Workflow[];
  /** Runs once, at start-up, when the central store is there: what listens, follows or hands something over. */
  start?: () => unknown;
};
