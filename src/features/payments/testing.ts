import { getAppDeepLinkScheme } from '@/core/api/apiConfiguration';
import { openAppLink } from '@/core/util/appLinking';
import { buildRecord } from '@/core/util/buildRecord';

/** For a test: whoever is sent to their bank gives that answer there, and comes back by the link that the bank calls. */
export function answerAtBank(answer: 'approve' | 'refuse' | 'leave' | 'silent'): jest.SpyInstance {
  const visit = async (page: string) => {
    const [address] = page.split('?');
    const { headers } = await fetch(`${address}/${answer}`, { redirect: 'manual' });
    const back = headers.get('Location');
    if (!back) return;
    const { pathname, search } = new URL(back);
    openAppLink(`${getAppDeepLinkScheme(buildRecord.variant)}:/${pathname}${search}`);
  };
  return jest.spyOn(window, 'open').mockImplementation((page) => {
    void visit(String(page));
    return window;
  });
}
