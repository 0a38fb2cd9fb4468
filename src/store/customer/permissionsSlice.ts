import { type PayloadAction, createSlice } from '@reduxjs/toolkit';
import type { PermissionStatus } from '@/core/schemas/permissions';

export type PermissionType = 'camera' | 'pushNotifications' | 'contacts';

type Report = {
  type: PermissionType;
  status: PermissionStatus;
  /** Where it was asked or read; "dialog" for the answer to the platform's own question. */
  sourceUI: string;
};

/** What the customer allowed the app. A type that isn't there hasn't been looked up in this run, and counts as not granted. */
export const permissionsSlice = createSlice({
  name: 'permissions',
  initialState: { permissionStatusesByType: {} as Partial<Record<PermissionType, PermissionStatus>> },
  reducers: {
    setPermission(state, { payload: { type, status } }: PayloadAction<Report>) {
      state.permissionStatusesByType[type] = status;
    },
  },
  selectors: { getPermissionStatus: (state, type: PermissionType) => state.permissionStatusesByType[type] },
});
export const { getPermissionStatus } = permissionsSlice.selectors;
