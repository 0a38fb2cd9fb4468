import { readBrowserFile } from '@/platform/browserFiles';
import { getPrivateFileName } from './privateFiles.web';

export async function readFormFile(uri: string, getName: (type: string) => string, mimeType?: string): Promise<Blob> {
  const content = await readBrowserFile(uri);
  const type = mimeType ?? content.type;
  return new File([content], getPrivateFileName(uri) ?? getName(type), { type });
}
