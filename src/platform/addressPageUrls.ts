import { useEffect } from 'react';

/** Encrypted, or on one's own machine. */
export function isSafePageUrl(url: string): boolean {
  if (!URL.canParse(url)) return false;
  const { protocol, hostname } = new URL(url);
  return protocol === 'https:' || (protocol === 'http:' && /^(localhost|127\.0\.0\.1|10\.0\.2\.2)$/.test(hostname));
}

/** An address that isn't is told as a page that can't be loaded. */
export function useIsSafePage(url: string, onError: (() => void) | undefined): boolean {
  const isSafe = isSafePageUrl(url);
  useEffect(() => {
    if (!isSafe) onError?.();
    // oxlint-disable-next-line react/exhaustive-deps -- once for each address
  }, [isSafe, url]);
  return isSafe;
}
