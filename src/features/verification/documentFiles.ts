import { translate } from '@/core/l10n/translate';
import type { CustomerDocumentConfig } from '@/core/schemas/activationState';
import { SizeMB, getFileSize } from '@/core/storage/files';
import { compressImage } from '@/core/storage/images';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { showAlert } from '@/core/ui/components/alerts';
import { getMimeType } from '@/core/util/mimeType';
import type { PickedFile } from '@/platform/filePickers';
import { deleteFile } from '@/platform/files';
import { getImageDimensions, saveImage } from '@/platform/images';

/** By its kind as it was picked: not every address tells it. */
export type DocumentFile = { uri: string; mimeType: string };
/** What a document is picked for: once that ends, its files are deleted. */
export type DocumentOwner = 'identity-verification' | 'bank-account-ownership' | 'card-ownership' | 'pro-upgrade' | 'document-hand-over';

export const PDF = 'application/pdf';
const names: Record<string, string> = { 'image/jpeg': 'document.jpg', 'image/png': 'document.png', [PDF]: 'document.pdf' };

const MIN_SIDE = 250;
const MAX_FILE_SIZE = 5 * SizeMB;
const IMAGE_SIZE = { min: 0.2 * SizeMB, max: 3 * SizeMB };

/** Takes the picked file away, and gives its private copy; nothing when it can't be sent for such a document. */
export async function keepDocument(
  owner: DocumentOwner,
  { uri, name, mimeType = getMimeType(uri) ?? getMimeType(name) }: PickedFile,
  format: CustomerDocumentConfig['format'],
): Promise<DocumentFile | undefined> {
  const isPdf = mimeType === PDF;
  let source = uri;
  try {
    if (!mimeType || !(isPdf ? format === 'a4' : mimeType.startsWith('image/'))) return undefined;
    const kept = names[mimeType] ? mimeType : 'image/jpeg';
    if (kept !== mimeType) source = (await saveImage(uri, { format: 'jpeg', quality: 0.9 })).uri;
    return { uri: await PrivateFiles.keep(owner, names[kept]!, source), mimeType: kept };
  } catch {
    // Not what it claims to be, or nothing that this device can draw.
    return undefined;
  } finally {
    for (const each of new Set([uri, source])) await deleteFile(each).catch(() => {});
  }
}

export type DocumentFault = 'ImageTooSmall' | 'EmptyFile' | 'UploadSizeExceeded';

async function findFault({ uri, mimeType }: DocumentFile): Promise<DocumentFault | undefined> {
  const size = await getFileSize(uri);
  if (size === 0) return 'EmptyFile';
  if (mimeType === PDF) return size > MAX_FILE_SIZE ? 'UploadSizeExceeded' : undefined;
  const { width, height } = await getImageDimensions(uri);
  return Math.min(width, height) < MIN_SIDE ? 'ImageTooSmall' : undefined;
}

const tellFault = (fault = 'Unreadable') => showAlert(getFaultText(fault) ?? translate('IDUpload.unreadable') ?? '');

/** The customer is told why a file isn't. */
export async function getIsFitToSend(file: DocumentFile): Promise<boolean> {
  const fault = await findFault(file).catch(() => 'Unreadable');
  if (fault) tellFault(fault);
  return !fault;
}

/** Gives the address of what is sent. */
async function compress(owner: DocumentOwner, { uri, mimeType }: DocumentFile): Promise<string> {
  if (mimeType === PDF) return uri;
  const originalImage = { uri, ...(await getImageDimensions(uri)) };
  const { uri: compressed } = await compressImage({ originalImage, limits: { sizeBytes: IMAGE_SIZE } });
  if (compressed === uri) return uri;
  try {
    return await PrivateFiles.keep(owner, names['image/jpeg']!, compressed);
  } finally {
    await deleteFile(compressed).catch(() => {});
  }
}

const faultTexts = {
  ImageTooSmall: 'IDUpload.imageTooSmall',
  EmptyFile: 'IDUpload.imageTooSmall',
  UploadSizeExceeded: 'IDUpload.imageTooLarge',
} as const;
export const getFaultText = (fault: string): string | undefined =>
  Object.hasOwn(faultTexts, fault) ? translate(faultTexts[fault as DocumentFault]) : undefined;

/** As a form's values, in the order of the files. Nothing when one of them can't be sent, which the customer is told. */
export async function prepareDocumentsForUpload(
  owner: DocumentOwner,
  files: readonly DocumentFile[],
): Promise<{ type: 'file'; value: string }[] | undefined> {
  const prepared: { type: 'file'; value: string }[] = [];
  // One after the other: photos take much memory.
  for (const file of files) {
    if (!(await getIsFitToSend(file))) return undefined;
    const value = await compress(owner, file).catch(() => tellFault());
    if (!value) return undefined;
    prepared.push({ type: 'file', value });
  }
  return prepared;
}
