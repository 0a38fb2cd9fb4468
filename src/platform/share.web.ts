import { readBrowserFile } from './browserFiles';
import { copyText } from './clipboard';
import type * as phone from './share';

/** Nothing where there is no share sheet, or none any more: a browser opens it only soon after a press, and a file may take longer to come. */
async function share(data: ShareData): Promise<phone.ShareAnswer | undefined> {
  if (!('canShare' in navigator && navigator.canShare(data))) return undefined;
  try {
    await navigator.share(data);
    return { type: 'shared' };
  } catch (error) {
    const name = error instanceof DOMException && error.name;
    if (name === 'AbortError') return { type: 'dismissed' };
    if (name === 'NotAllowedError') return undefined;
    throw error;
  }
}

/** Where the browser has no share sheet, an address or a text is copied and a file downloaded. */
export async function shareMessage(text: string, { title }: { title?: string }): Promise<phone.ShareAnswer> {
  const answer = await share({ text, title });
  if (answer) return answer;
  await copyText(text);
  return { type: 'copied' };
}

export async function shareAddress(url: string, name = url.slice(url.lastIndexOf('/') + 1)): Promise<phone.ShareAnswer> {
  if (!/^(file|blob):/.test(url)) {
    const answer = await share({ url });
    if (answer) return answer;
    await copyText(url);
    return { type: 'copied' };
  }
  const file = new File([await readBrowserFile(url)], name);
  const answer = await share({ files: [file] });
  if (answer) return answer;
  const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(file), download: name });
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return { type: 'shared' };
}
