import { readBrowserFile } from '@/platform/browserFiles';

export async function readFormFile(uri: string, name: string, mimeType?: string): Promise<Blob> {
  const content = await readBrowserFile(uri);
  return new File([content], name, { type: mimeType ?? content.type });
}
