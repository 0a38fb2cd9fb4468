import { readBrowserFile } from './browserFiles';
import { copyText } from './clipboard';
import type * as phone from './share';

async function share(data: ShareData): Promise<phone.ShareAnswer> {
  try {
    await navigator.share(data);
    return { type: 'shared' };
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return { type: 'dismissed' };
    throw error;
  }
}

const canShare = (data: ShareData): boolean => 'canShare' in navigator && navigator.canShare(data);

/** Where the browser has no share sheet, an address or a text is copied and a file downloaded. */
export async function shareMessage(text: string, { title }: { title?: string }): Promise<phone.ShareAnswer> {
  if (canShare({ text, title })) return share({ text, title });
  await copyText(text);
  return { type: 'copied' };
}

export async function shareAddress(url: string, name = url.slice(url.lastIndexOf('/') + 1)): Promise<phone.ShareAnswer> {
  if (!/^(file|blob):/.test(url)) {
    if (canShare({ url })) return share({ url });
    await copyText(url);
    return { type: 'copied' };
  }
  const file = new File([await readBrowserFile(url)], name);
  if (canShare({ files: [file] })) return share({ files: [file] });
  const link = Object.assign(document.createElement('a'), { href: URL.createObjectURL(file), download: name });
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
  return { type: 'shared' };
}
