import { readBrowserFile } from '@/platform/browserFiles';

export async function readFormFile(uri: string, getName: (type: string) => string, mimeType?: string): Promise<Blob> {
  const content = await readBrowserFile(uri);
  const type = mimeType ?? content.type;
  return new File([content], getName(type), { type });
}
