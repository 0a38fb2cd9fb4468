/*
 * Keeps in one module-level map what each flyout name shows, written at registration and read back
 * by name.
 */
import type { NamedFlyout } from '@/core/util/appArch';
import type { FlyoutRegistration } from './registerFlyout';

export type NamedFlyoutRegistration<P extends object> = Omit<FlyoutRegistration<P>, 'id' | 'shouldAvoidKeyboard'>;

const registrations = new Map<NamedFlyout, NamedFlyoutRegistration<object>>();

/** Declares what "openFlyout" of the app's bus shows under that name. */
export function registerNamedFlyout<P extends object>(name: NamedFlyout, registration: NamedFlyoutRegistration<P>): void {
  // A second registration replaces the first. The cast drops P, so readers get the properties
  // unchecked.
  registrations.set(name, registration as unknown as NamedFlyoutRegistration<object>);
}

/**
 * Undefined for a name that isn't registered yet.
 */
export const getNamedFlyout = (name: NamedFlyout) => registrations.get(name);
