import { z } from 'zod';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { persistConversionTrackingData } from './attribution';

// What the public website leaves for an app in the same browser.

const cookies = {
  invite: { name: settings.referralInviteCookieName, schema: z.object({ invId: z.string() }) },
  promoCode: { name: 'afct', schema: z.object({ camp_name: z.string(), camp_info: z.string() }) },
  mediaSource: { name: 'MEDIA_SOURCE_COOKIE_KEY', schema: z.string() },
  everflow: { name: 'EVERFLOW_DATA', schema: z.object({ everflowTransactionId: z.string() }) },
};

function read<Value>(all: string, { name, schema }: { name: string; schema: z.ZodType<Value> }): Value | undefined {
  const cookie = all.split('; ').find((candidate) => candidate.startsWith(`${name}=`));
  if (!cookie) return undefined;
  try {
    const text = decodeURIComponent(cookie.slice(name.length + 1));
    return schema.parse(/^[{"]/.test(text) ? JSON.parse(text) : text);
  } catch {
    return undefined;
  }
}

/** Called at start-up, and before a link is remembered. Outside a browser there are none. */
export function takeConversionCookies(all = globalThis.document?.cookie ?? ''): void {
  const promoCode = read(all, cookies.promoCode);
  const data = {
    inviterId: read(all, cookies.invite)?.invId,
    campaignName: promoCode?.camp_name,
    campaignAdditionalInfo: promoCode?.camp_info,
    mediaSource: read(all, cookies.mediaSource),
    everflowTransactionId: read(all, cookies.everflow)?.everflowTransactionId,
  };
  const values = Object.values(data).filter((value) => value !== undefined);
  // They stay for weeks: what a link has told since says more.
  if (values.every((value) => appLocalStorage.get('takenConversionCookies').includes(value))) return;
  void appLocalStorage.set('takenConversionCookies', values);
  persistConversionTrackingData(data);
}
