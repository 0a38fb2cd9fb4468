import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { FilePickerButton, type LoadedFile } from '@/core/ui/components/FilePickerButton';
import { OriginalSocialImageRestrictions, PreviewSocialImageRestrictions } from '@/core/ui/composer/imageLimits';
import { CoreView } from '@/core/ui/CoreView';
import { deleteFile } from '@/platform/files';
import type { Image } from '@/platform/images';
import type { SubmittedImage } from '../messages/messagesSlice';

type Props = {
  disabled: boolean;
  onPickerWillOpen: () => void;
  onPickerDidClose: () => void;
  onIsProcessingChange: (isProcessing: boolean) => void;
  onImage: (image: SubmittedImage) => void;
};

const limits = { original: OriginalSocialImageRestrictions, preview: PreviewSocialImageRestrictions };
const SIZE = 50;

const encode = ({ base64, width, height }: Image) => (base64 ? { image: base64, width, height } : undefined);

/** Takes a picture from the library, in the two sizes in which it is sent. */
export function UploadMessageImageButton({ disabled, onPickerWillOpen, onPickerDidClose, onIsProcessingChange, onImage }: Props) {
  const take = async (file: LoadedFile) => {
    if (file.type !== 'image' || !file.preview) return;
    const original = encode(file.original);
    const preview = encode(file.preview);
    for (const uri of new Set([file.original.uri, file.preview.uri])) await deleteFile(uri).catch(() => {});
    if (original && preview) onImage({ original, preview });
  };
  return (
    <CoreView
      width={SIZE}
      height={SIZE}
      borderRadius={SIZE / 2}
      alignItems="center"
      justifyContent="center"
      backgroundColor="altBackground"
      opacity={disabled ? 0.5 : 1}
    >
      <FilePickerButton
        pickFrom="image-picker"
        fileType="image"
        imageProcessingLimits={limits}
        iconProps={{ color: 'icon' }}
        disabled={disabled}
        onFilePickerWillOpen={onPickerWillOpen}
        onFilePickerDidClose={onPickerDidClose}
        onProcessImageStart={() => onIsProcessingChange(true)}
        onProcessImageEnd={() => onIsProcessingChange(false)}
        onFileLoadSuccess={take}
        onFileLoadFailed={() => showAlert(translate('IDUpload.unreadable'))}
        testID="upload-post-image"
      />
    </CoreView>
  );
}
