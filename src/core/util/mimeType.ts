/**
 * Tells a MIME type from the URI alone, without opening what it points to. A data URI names its
 * type itself; for others the extension at the end is looked up in this table. Extensions are
 * lowercased first, so a key with a capital would never be found. What neither way settles gives
 * undefined.
 */
const typeByExtension: Record<string, string> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
  heic: 'image/heic',
  heif: 'image/heif',
  bmp: 'image/bmp',
  tif: 'image/tiff',
  tiff: 'image/tiff',
  svg: 'image/svg+xml',
  pdf: 'application/pdf',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  csv: 'text/csv',
  txt: 'text/plain',
  json: 'application/json',
  zip: 'application/zip',
  mp4: 'video/mp4',
  mov: 'video/quicktime',
};

/** What a data URI says, or what a file's extension implies. */
export function getMimeType(uri: string): string | undefined {
  if (uri.startsWith('data:')) return /^data:([^;,]+\/[^;,]+)/.exec(uri)?.[1]?.toLowerCase();
  // A query or fragment may follow: "a/Scan.PDF?v=1" gives "pdf".
  const extension = /\.(\w+)(?:[?#].*)?$/.exec(uri)?.[1]?.toLowerCase();
  // A plain lookup would also find inherited members, as for a file named "a.constructor".
  return extension && Object.hasOwn(typeByExtension, extension) ? typeByExtension[extension] : undefined;
}
