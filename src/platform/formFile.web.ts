export async function readFormFile(uri: string, name: string, mimeType?: string): Promise<Blob> {
  const content = await (await fetch(uri)).blob();
  return new File([content], name, { type: mimeType ?? content.type });
}
