import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsFocused } from '@/core/layout/screenFocus';
import type { CustomerDocumentConfig } from '@/core/schemas/activationState';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { showAlert } from '@/core/ui/components/alerts';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useFontScale } from '@/core/ui/fontScale';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { DocumentImage, PersonalIdImage } from '@/core/ui/images/identityImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useBusy, useIsMounted, useOneAtATime } from '@/core/util/hooks';
import { type PickedFile, pickFile, pickPhoto } from '@/platform/filePickers';
import { hasFinePointer } from '@/platform/finePointer';
import { canHaveLiveCamera } from '@/platform/LiveCamera';
import { type DocumentFile, type DocumentOwner, PDF, getIsFitToSend, keepDocument } from '../documentFiles';
import { DocumentPreview } from '../DocumentPreview';
import { ContinuesOnPhone, HandOverToPhone } from '../hand-over/HandOverToPhone';
import { useDocumentHandOver } from '../hand-over/useDocumentHandOver';
import { runUnlocked } from '../runUnlocked';
import { DocumentCamera } from './DocumentCamera';

type Props = {
  /** Its flow deletes the file. */
  owner: DocumentOwner;
  /** A page may also be a PDF file. */
  format: CustomerDocumentConfig['format'];
  specificSideRequired?: 'FRONT' | 'BACK';
  /** Chosen earlier. */
  file?: DocumentFile;
  /** The document is being sent. */
  isLoading?: boolean;
  onDone: (file: DocumentFile) => unknown;
  onRetry?: () => void;
};

const ratios = { a4: 1.3, card: 1 / 1.586 };
const MAX_WIDTH = 420;
/** What stands beneath the frame, with the space around it: the camera's buttons, or those to keep the photo or take another. */
const HEIGHT_BELOW = { camera: 150, photo: 190 };
const HINT_HEIGHT = 50;
/** On it a letter can still be seen to be whole. */
const LEAST_HEIGHT = 200;

/** Takes a photo of a document, or a file of it, and shows it before it is sent. */
export function DocumentSelector({ owner, format, specificSideRequired: side, file, isLoading, onDone, onRetry }: Props) {
  const translate = useTranslate();
  const [chosen, setChosen] = useState(file);
  /** Nobody sends what we can't open. */
  const [unreadable, setUnreadable] = useState<typeof file>();
  const [isPickerOpen, setPickerOpen] = useState(false);
  const [width, setWidth] = useState(350);
  const [room, setRoom] = useState(Infinity);
  const below =
    HEIGHT_BELOW[chosen ? 'photo' : 'camera'] + HINT_HEIGHT * useFontScale() + getFooterBottomOffset(useContainerSafeAreaInsets());
  const height = Math.round(Math.min(width * ratios[format], Math.max(LEAST_HEIGHT, room - below)));
  const frame = { width: Math.min(width, Math.round(height / ratios[format])), height };
  const isMounted = useIsMounted();

  const choose = async (picked: PickedFile) => {
    const kept = await keepDocument(owner, picked, format);
    if (kept && !isMounted()) return PrivateFiles.delete(kept.uri);
    if (kept) return setChosen(kept);
    const wanted = format === 'a4' ? 'image-or-pdf-required' : 'image-required';
    showAlert(translate(`identity-verification.unsupported-format.${wanted}`));
  };
  const pick = useOneAtATime(async (open: () => Promise<PickedFile | undefined>) => {
    setPickerOpen(true);
    try {
      const picked = await runUnlocked(open);
      if (picked) await choose(picked);
    } finally {
      setPickerOpen(false);
    }
  });
  const pickAnyFile = () => pick(() => pickFile(format === 'a4' ? ['image/*', PDF] : ['image/*']));
  const retry = () => {
    if (chosen) void PrivateFiles.delete(chosen.uri).catch(() => {});
    setChosen(undefined);
    onRetry?.();
  };
  // Here, while the document is at hand, and not once the other side of it has been asked for.
  const [isChecking, confirmChosen] = useBusy(async () => {
    if (chosen && (await getIsFitToSend(chosen)) && isMounted()) onDone(chosen);
  });

  const isOnComputer = hasFinePointer();
  const handOver = useDocumentHandOver({ isWanted: isOnComputer && !chosen, format, side, onDocument: choose });
  const hint = translate([
    side ? `identity-verification.document-select.${side}.hint` : 'identity-verification.document-select.hint',
    'identity-verification.document-select.hint',
  ]);
  const fileHint = translate(
    side
      ? `identity-verification.document-select.${side}.hint.web-desktop`
      : `identity-verification.document-select.hint${format === 'a4' ? '.image-or-pdf' : ''}.web-desktop`,
  );
  const confirm = {
    text: translate(chosen?.mimeType === PDF || isOnComputer ? 'UIControls.next' : 'UIControls.confirmDocumentPhoto'),
    testID: 'confirm-document',
    loading: isLoading || isChecking,
    onPress: confirmChosen,
  };
  const upload = {
    text: translate(format === 'card' ? 'UIControls.uploadPhoto' : 'UIControls.upload'),
    testID: 'upload-button',
    loading: isPickerOpen,
    onPress: pickAnyFile,
  };
  // One step back, to the camera.
  useBackPressHandler(
    () => {
      retry();
      return true;
    },
    useIsFocused() && chosen !== undefined && chosen !== file && !isOnComputer && !isLoading && !isChecking,
  );
  const another = { text: translate('UIControls.retry'), disabled: isLoading || isChecking, onPress: retry };
  const atBottom = chosen && (unreadable === chosen ? { primaryButton: another } : { primaryButton: confirm, secondaryButton: another });

  return (
    <CoreScrollView
      onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setRoom(layout.height)}
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: DefaultScrollViewPadding }}
      bottomActionsProps={atBottom}
    >
      <CoreView
        alignItems="center"
        gap={20}
        onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setWidth(Math.min(MAX_WIDTH, Math.floor(layout.width)))}
      >
        {chosen ? (
          <>
            <CoreView borderRadius={20} borderWidth={1} borderColor="stroke" overflow="hidden">
              <DocumentPreview file={chosen} {...frame} onUnreadable={() => setUnreadable(chosen)} />
            </CoreView>
            {chosen.mimeType !== PDF && (
              <CoreText.DescriptionLight textAlign="center">
                {translate('identity-verification.document-select.preview.hint')}
              </CoreText.DescriptionLight>
            )}
          </>
        ) : handOver.state === 'on-phone' ? (
          <ContinuesOnPhone number={handOver.number} onCancel={handOver.startAgain} />
        ) : isOnComputer || !canHaveLiveCamera() ? (
          <>
            <PresentationView
              // The code has to fit beneath.
              ImageComponent={isOnComputer ? undefined : format === 'card' ? PersonalIdImage : DocumentImage}
              subtitle={fileHint}
            />
            <CoreButton.Primary {...upload} />
            {isOnComputer && <HandOverToPhone handOver={handOver} format={format} />}
          </>
        ) : (
          <DocumentCamera
            frame={frame}
            hint={hint}
            sideHint={side && fileHint}
            isPickerOpen={isPickerOpen}
            onPhoto={choose}
            onPickPhoto={() => pick(pickPhoto)}
            onPickFile={pickAnyFile}
          />
        )}
      </CoreView>
    </CoreScrollView>
  );
}
