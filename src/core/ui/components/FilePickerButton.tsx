import type { StyleProp, ViewStyle } from 'react-native';
import { translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type ImageLimits, isImage, maybeResizeAndCompressImage } from '@/core/storage/images';
import { useOneAtATime } from '@/core/util/hooks';
import { getMimeType } from '@/core/util/mimeType';
import { needsCameraPermission } from '@/platform/fileDialogs';
import { type PhotoOptions, type PickedFile, pickFile, pickPhoto, takePhoto } from '@/platform/filePickers';
import { deleteFile } from '@/platform/files';
import { type Image, getImageDimensions } from '@/platform/images';
import { hasPhoneSettings, openPhoneSettings } from '@/platform/phoneSettings';
import type { CoreViewProps } from '../CoreView';
import { Icon, type IconProps } from '../Icon';
import { showAlert } from './alerts';
import { openActionSheet } from './openActionSheet';
import { getPickerSurroundings } from './pickerSurroundings';

export type ImageProcessingLimits = { original: ImageLimits; preview?: ImageLimits };

/** Its files are the taker's to delete. */
export type LoadedFile = { type: 'image'; original: Image; preview?: Image } | { type: 'pdf'; uri: string; name: string };

type Props = Pick<CoreViewProps, 'disabled' | 'aria-label' | 'testID'> & {
  pickFrom: 'image-picker' | 'document-picker' | 'options';
  fileType: 'image' | 'image-or-pdf';
  /** Without them a picture stays as it is. */
  imageProcessingLimits?: ImageProcessingLimits;
  imagePickerOptions?: Pick<PhotoOptions, 'allowsEditing' | 'aspect'>;
  iconProps?: Partial<Pick<IconProps, 'name' | 'size' | 'color'>>;
  iconButtonContainerStyle?: StyleProp<ViewStyle>;
  /** The picture counts as being processed until it settles. */
  onFileLoadSuccess: (file: LoadedFile) => unknown;
  onFileLoadFailed?: (error: unknown) => void;
  onFilePickerWillOpen?: () => void;
  onFilePickerDidClose?: () => void;
  onProcessImageStart?: () => void;
  /** Also when it failed. */
  onProcessImageEnd?: () => void;
};

const sources = ['browse', 'gallery', 'camera'] as const;
type Source = (typeof sources)[number];

const PDF = 'application/pdf';
const QUALITY = 0.5;
/** The app has the focus again. */
const LOCK_DELAY = 50;

const askForSource = (): Promise<Source | undefined> =>
  new Promise((resolve) =>
    openActionSheet({
      options: {
        options: ['UIControls.browse', 'UIControls.gallery', 'UIControls.camera', 'UIControls.cancel'].map((key) => translate(key) ?? ''),
        cancelButtonIndex: sources.length,
      },
      callback: (index) => resolve(sources[index]),
    }),
  );

async function mayUseCamera(): Promise<boolean> {
  if (!needsCameraPermission) return true;
  const { getCameraPermission, setCameraPermission } = getPickerSurroundings();
  let status = getCameraPermission();
  if (status !== 'granted' && status !== 'denied') {
    status = await (await import('@/platform/LiveCamera')).askForCamera();
    setCameraPermission(status);
  }
  if (status === 'granted') return true;
  // Also right after the question: whoever refused it before isn't shown one, and would see nothing happen.
  showAlert({
    title: translate('Permissions.camera.denied.title'),
    message: translate('Permissions.camera.undetermined'),
    buttons: [
      ...(hasPhoneSettings ? [{ text: translate('UIControls.goToSettings'), onPress: openPhoneSettings }] : []),
      { text: translate('UIControls.cancel'), style: 'cancel' },
    ],
  });
  return false;
}

/** Its mime type, where the picker tells it, knows more than the name: a browser's addresses have none. */
function getKind({ uri, name, mimeType = getMimeType(name) ?? getMimeType(uri) }: PickedFile): 'image' | 'pdf' | undefined {
  if (mimeType === PDF) return 'pdf';
  return mimeType ? (mimeType.startsWith('image/') && mimeType !== 'image/webp' ? 'image' : undefined) : isImage(uri) ? 'image' : undefined;
}

/** Lets the customer choose one file, or take a photo. */
export function FilePickerButton({
  pickFrom,
  fileType,
  imageProcessingLimits: limits,
  imagePickerOptions,
  iconProps,
  iconButtonContainerStyle,
  onFileLoadSuccess,
  onFileLoadFailed,
  onFilePickerWillOpen,
  onFilePickerDidClose,
  onProcessImageStart,
  onProcessImageEnd,
  disabled,
  ...props
}: Props) {
  const name = iconProps?.name ?? (pickFrom === 'image-picker' ? 'upload-image' : 'upload-file');
  const label = useTranslate()('UIControls.upload');

  const openPicker = async (source: Source): Promise<PickedFile | undefined> => {
    const { suspendLock, resumeLock } = getPickerSurroundings();
    onFilePickerWillOpen?.();
    suspendLock();
    try {
      if (source === 'browse') return await pickFile(['*/*']);
      const options = { ...imagePickerOptions, quality: QUALITY };
      if (source === 'gallery') return await pickPhoto(options);
      return (await mayUseCamera()) ? await takePhoto(options) : undefined;
    } finally {
      onFilePickerDidClose?.();
      setTimeout(resumeLock, LOCK_DELAY);
    }
  };

  const load = async (picked: PickedFile, kind: 'image' | 'pdf'): Promise<LoadedFile> => {
    if (kind === 'pdf') return { type: 'pdf', uri: picked.uri, name: picked.name };
    const image = { uri: picked.uri, ...(await getImageDimensions(picked.uri)) };
    if (!limits) return { type: 'image', original: image };
    const fit = (within: ImageLimits) => maybeResizeAndCompressImage({ originalImage: image, limits: within, provideBase64: true });
    const [original, preview] = await Promise.all([fit(limits.original), limits.preview && fit(limits.preview)]);
    await deleteFile(picked.uri).catch(() => {});
    return { type: 'image', original, preview };
  };

  const pick = useOneAtATime(async () => {
    const source = pickFrom === 'options' ? await askForSource() : pickFrom === 'image-picker' ? 'gallery' : 'browse';
    if (!source) return;
    try {
      const picked = await openPicker(source);
      if (!picked) return;
      const kind = source === 'browse' ? getKind(picked) : 'image';
      if (!kind || (kind === 'pdf' && fileType === 'image')) {
        showAlert(
          translate(
            fileType === 'image'
              ? 'identity-verification.unsupported-format.image-required'
              : 'identity-verification.unsupported-format.image-or-pdf-required',
          ) ?? '',
        );
        await deleteFile(picked.uri);
        return;
      }
      const isProcessed = kind === 'image' && limits !== undefined;
      if (isProcessed) onProcessImageStart?.();
      try {
        await onFileLoadSuccess(await load(picked, kind));
      } finally {
        if (isProcessed) onProcessImageEnd?.();
      }
    } catch (error) {
      onFileLoadFailed?.(error);
    }
  });

  return (
    <Icon
      aria-label={label}
      {...props}
      name={name}
      size={iconProps?.size ?? 22}
      containerSize={45}
      color={iconProps?.color}
      onPress={disabled ? undefined : pick}
      style={iconButtonContainerStyle}
    />
  );
}
