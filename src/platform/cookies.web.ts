import type * as phone from './cookies';

/** A page may only set its own host's, and none that scripts can't read. */
export async function setPlatformCookie(_url: string, { name, value, domain, secure }: phone.Cookie): Promise<void> {
  document.cookie = `${name}=${value}; Domain=${domain}; Path=/; SameSite=Lax${secure ? '; Secure' : ''}`;
}

export const doSessionsEndWithApp: typeof phone.doSessionsEndWithApp = () => false;

/** The service's session cookie can't be read by scripts: the request that ends the session ends it too. */
export async function clearCookies(): Promise<void> {
  // One that was set for a domain goes only by that domain.
  const domains = window.location.hostname.split('.').map((_, index, parts) => `; Domain=${parts.slice(index).join('.')}`);
  for (const cookie of document.cookie.split('; ')) {
    for (const domain of ['', ...domains]) document.cookie = `${cookie.split('=', 1)[0]}=; Path=/; Max-Age=0${domain}`;
  }
}
