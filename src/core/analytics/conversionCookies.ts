/*
 * Reads campaign, inviter and media source from the browser's cookies and merges what is new into
 * the stored attribution record. Each cookie is checked against its schema, then compared with the
 * values taken last time, and only sources that changed are written.
 */
import { z } from 'zod';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { settings } from '@/core/util/buildSettings';
import { type OutsideConversionData, persistConversionTrackingData } from './attribution';

// What the public website leaves for an app in the same browser.

const cookies = {
  invite: { name: settings.referralInviteCookieName, schema: z.object({ invId: z.string() }) },
  promoCode: { name: 'afct', schema: z.object({ camp_name: z.string(), camp_info: z.string() }) },
  mediaSource: { name: 'MEDIA_SOURCE_COOKIE_KEY', schema: z.string() },
  everflow: { name: 'EVERFLOW_DATA', schema: z.object({ everflowTransactionId: z.string() }) },
};

function read<Value>(all: string, { name, schema }: { name: string; schema: z.ZodType<Value> }): Value | undefined {
  // The equals sign keeps a cookie whose longer name merely begins the same from matching.
  const cookie = all.split('; ').find((candidate) => candidate.startsWith(`${name}=`));
  if (!cookie) return undefined;
  try {
    const text = decodeURIComponent(cookie.slice(name.length + 1));
    // A value that begins with a brace or a quote is JSON, anything else is the text itself: both
    // tube and "tube" in quotes give tube. Broken escapes, broken JSON and a wrong shape all count
    // as no cookie.
    return schema.parse(/^[{"]/.test(text) ? JSON.parse(text) : text);
  } catch {
    return undefined;
  }
}

/** Called at start-up, and before a link is remembered. Outside a browser there are none. */
export function takeConversionCookies(all = globalThis.document?.cookie ?? ''): void {
  const promoCode = read(all, cookies.promoCode);
  const found: OutsideConversionData[] = [
    { inviterId: read(all, cookies.invite)?.invId },
    { campaignName: promoCode?.camp_name, campaignAdditionalInfo: promoCode?.camp_info },
    { mediaSource: read(all, cookies.mediaSource) },
    { everflowTransactionId: read(all, cookies.everflow)?.everflowTransactionId },
  ];
  const getValues = (data: OutsideConversionData) => Object.values(data).filter((value) => value !== undefined);
  // They stay for weeks: what a link has told since says more.
  const taken = appLocalStorage.get('takenConversionCookies');
  // One new value brings its whole source along: with Tube and May taken, a cookie saying Tube and
  // June passes both on.
  const latest = found.filter((data) => getValues(data).some((value) => !taken.includes(value)));
  if (latest.length === 0) return;
  // Holds the values of all cookies found now, not just the new ones, or the unchanged ones would
  // look new next time.
  void appLocalStorage.set('takenConversionCookies', found.flatMap(getValues));
  const record = appLocalStorage.get('appsFlyerData');
  // persistConversionTrackingData overwrites each field, so the stored ones are handed back and
  // the new ones spread over them.
  persistConversionTrackingData({
    campaignName: record.zelvioCampaignName,
    campaignAdditionalInfo: record.zelvioCampaignInfo,
    originalCampaign: record.appsflyerCampaign,
    mediaSource: record.appsflyerMediaSource,
    latestMediaSource: record.appsflyerLatestMediaSource,
    latestLink: record.appsflyerLatestLink,
    everflowTransactionId: record.everflowTransactionId,
    inviterId: record.inviterId,
    ...Object.assign({}, ...latest),
  });
}
