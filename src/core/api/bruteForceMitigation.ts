import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { caesar } from '@/core/util/text';
import type { Interceptor } from './endpointTypes';
import { useGetDefaultLayoutPrefs } from './useGetDefaultLayoutPrefs';

let deviceId = '';

export function setDeviceIdForInterceptors(id: string): void {
  deviceId = id;
}

/** The header that a log-in without a session must carry. Its name and every parameter of the handshake come from the service. */
export async function getHashedHeaderForBruteForceMitigation(username: string): Promise<Record<string, string>> {
  if (!deviceId) throw new Error('Device id missing');
  const result = await useGetDefaultLayoutPrefs.execute({});
  if (!result.ok) throw result.error;
  const { target, status, theme, charts, watchlists, shortNames } = result.data;
  const texts = shortNames ? [charts, watchlists] : [watchlists, charts];
  // No screen needs it before somebody logs in.
  const { md5 } = await import('@noble/hashes/legacy.js');
  const handshake = [caesar(deviceId, status), ...texts.map((text) => caesar(text, theme)), caesar(username, status)].join('');
  return { [target]: bytesToHex(md5(utf8ToBytes(handshake))) };
}

export const createBruteForceInterceptor = (): Interceptor => async (request, context) => {
  const { username } = (request.body ?? {}) as { username?: unknown };
  if (typeof username === 'string' && username) {
    request.headers = { ...(await getHashedHeaderForBruteForceMitigation(username)), ...request.headers };
  }
  return context.continue();
};
