/*
 * Gives app analytics, the tag manager and remote configuration plain functions, each of which
 * goes through callOutsideService. Failures therefore don't reach the callers, and calls made
 * before initializeFirebase wait for it, except for getters, which answer with undefined or a
 * default.
 */
import { getCustomerFacts } from '@/core/util/customerFacts';
import type { EventProperties } from './amplitude';
import { callOutsideService, startOutsideService } from './callOutsideService';
import type { FirebaseEvent } from './eventNames';

/** Starts app analytics, the tag manager and remote configuration, which share a project. */
export function initializeFirebase(config: { apiKey: string } & Record<string, string>): void {
  for (const service of ['appAnalytics', 'tagManager', 'remoteConfig'] as const) startOutsideService(service, config.apiKey, config);
}

/** App analytics. */
export function logFirebaseEvent(name: FirebaseEvent, params: EventProperties = {}): void {
  const { customerUuid } = getCustomerFacts();
  // The id is left out while no customer is known. Since params are spread last, a user_id among
  // them wins.
  callOutsideService('appAnalytics', 'logEvent', name, { ...(customerUuid && { user_id: customerUuid }), ...params });
}

/** The tag manager. Event names are snake case. */
export function logGtmEvent(name: string, params: EventProperties = {}): void {
  callOutsideService('tagManager', 'logEvent', name, params);
}

/**
 * Resolves to undefined before the service has started, and such a call isn't made up for later.
 */
export const getFirebaseAppInstanceId = async (): Promise<string | undefined> => callOutsideService('appAnalytics', 'getInstanceId');

/** @public */
export function setFirebaseAnalyticsCollectionEnabled(isEnabled: boolean): void {
  callOutsideService('appAnalytics', 'setCollectionEnabled', isEnabled);
}

export function setFirebaseAnalyticsConsent(consent: Record<string, boolean>): void {
  callOutsideService('appAnalytics', 'setConsent', consent);
}

export function initiateFirebaseAnalyticsOnDeviceConversionMeasurement(email: string): void {
  callOutsideService('appAnalytics', 'startMeasuringConversionsOnDevice', email);
}

export async function setRemoteConfigSettings(settings: Record<string, unknown>): Promise<void> {
  await callOutsideService('remoteConfig', 'setSettings', settings);
}

export async function fetchAndActivateRemoteConfig(): Promise<void> {
  // Resolving doesn't prove that new values are active: it also happens when the fetch fails, or
  // at once while the call still waits for the service to start.
  await callOutsideService('remoteConfig', 'fetchAndActivate');
}

/** An empty text for a value that isn't set. */
export const getRemoteConfigStringValue = (key: string): string => callOutsideService('remoteConfig', 'getString', key) ?? '';
