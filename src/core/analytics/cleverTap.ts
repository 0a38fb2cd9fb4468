import { z } from 'zod';
import type { LoginResponse } from '@/core/schemas/login';
import { openPushedLink } from '@/core/util/appLinking';
import { settings } from '@/core/util/buildSettings';
import { type EventProperties, amplitudeArch } from './amplitude';
import { callOutsideService, startOutsideService } from './callOutsideService';

const PushWithLinkSchema = z.object({ link: z.string() });

let isIdentified = false;

/** The engagement service. It hears nothing before the first log-in of a run. */
export const CleverTap = {
  /** Called once at start-up. */
  init(): void {
    startOutsideService('engagement', settings.cleverTapKey, {});
  },
  registerForPush(): void {
    callOutsideService('engagement', 'registerForPush');
  },
  /** Called once at start-up. */
  registerListenerForPushNotificationTap(): void {
    callOutsideService('engagement', 'listenToTappedPushes', (payload) => {
      const push = PushWithLinkSchema.safeParse(payload);
      if (push.success) openPushedLink(push.data.link);
    });
  },
  /** Called after each log-in. */
  onUserLogin({ customer }: { customer: Pick<LoginResponse['customer'], 'uuid' | 'email'> }): void {
    isIdentified = true;
    callOutsideService('engagement', 'identify', { Identity: customer.uuid, Email: customer.email });
  },
  recordEvent(name: string, props: EventProperties): void {
    if (isIdentified) callOutsideService('engagement', 'recordEvent', name, props);
  },
  setProfileProperties(properties: EventProperties): void {
    if (isIdentified) callOutsideService('engagement', 'setProfileProperties', properties);
  },
};

/** Hands on all that product analytics is told. Called once at start-up. */
export function registerCleverTapAmplitudeHandlers(): void {
  amplitudeArch.on('logEvent', ({ name, params }) => CleverTap.recordEvent(name, params));
  amplitudeArch.on('setUserProperties', (properties) => CleverTap.setProfileProperties(properties));
}
