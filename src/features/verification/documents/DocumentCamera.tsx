import { useEffect, useRef, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useRunAfterInitialInteractions } from '@/core/layout/interactions';
import { useIsFocused } from '@/core/layout/screenFocus';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { useSecureScreen } from '@/core/ui/components/secureScreen';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useFontScale } from '@/core/ui/fontScale';
import { Icon } from '@/core/ui/Icon';
import { CameraImage } from '@/core/ui/images/identityImages';
import { useColors } from '@/core/ui/theme';
import { useIsAppInForeground } from '@/core/util/appState';
import { useOneAtATime } from '@/core/util/hooks';
import { reportError } from '@/core/util/reportError';
import type { PickedFile } from '@/platform/filePickers';
import { deleteFile } from '@/platform/files';
import { type Size, cutImage } from '@/platform/images';
import { LiveCamera, type LiveCameraHandle, askForCamera } from '@/platform/LiveCamera';
import { hasPhoneSettings, openPhoneSettings } from '@/platform/phoneSettings';
import { getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';
import { runUnlocked } from '../runUnlocked';
import { getFramedPart } from './getFramedPart';

type Props = {
  frame: Size;
  hint: string;
  /** Which side to choose a photo of, for whom the camera can't tell. */
  sideHint?: string;
  /** The customer looks through their files. */
  isPickerOpen: boolean;
  onPhoto: (photo: PickedFile) => unknown;
  onPickPhoto: () => unknown;
  onPickFile: () => unknown;
};

/** With less, a picture would push the ways to a photo or a file out of sight. */
const LEAST_HEIGHT_FOR_PICTURE = 660;

/** The camera in a frame of the document's shape, and the ways to a photo that is there already. */
export function DocumentCamera({ frame, hint, sideHint, isPickerOpen, onPhoto, onPickPhoto, onPickFile }: Props) {
  const translate = useTranslate();
  const permission = useReduxState((state) => getPermissionStatus(state as never, 'camera'));
  const [isSettled, setSettled] = useState(false);
  const [isReady, setReady] = useState(false);
  /** Another app may hold it, or whoever manages the phone. */
  const [hasFailed, setFailed] = useState(false);
  const isFocused = useIsFocused();
  const isInForeground = useIsAppInForeground();
  const isRunning = permission === 'granted' && isSettled && isFocused && isInForeground && !isPickerOpen;
  useSecureScreen({ isSecureScreenEnabled: isRunning, canBeCaptured: true });
  useEffect(() => {
    if (!isRunning) setFailed(false);
  }, [isRunning]);
  const camera = useRef<LiveCameraHandle>(null);
  const hasPicture = useContainerDimensions().height >= LEAST_HEIGHT_FOR_PICTURE * useFontScale();

  useRunAfterInitialInteractions(async () => {
    setSettled(true);
    if (permission && permission !== 'undetermined') return;
    const status = await runUnlocked(askForCamera).catch(() => 'denied' as const);
    dispatch(permissionsSlice.actions.setPermission({ type: 'camera', status, sourceUI: 'dialog' }));
  });

  // As tall as a card is wide, so that the frame shows the middle of it.
  const view = { width: frame.width, height: Math.max(frame.width, frame.height) };
  const takePhoto = useOneAtATime(async () => {
    const uri = await camera.current?.takePhoto();
    if (!uri) return;
    const cut = await cutImage(uri, (whole) => getFramedPart(whole, view, frame)).finally(() => deleteFile(uri).catch(() => {}));
    await onPhoto({ uri: cut.uri, name: '', mimeType: 'image/jpeg' });
  });

  if (permission === 'denied') {
    return (
      <CoreView gap={20} alignItems="center">
        <PresentationView
          ImageComponent={hasPicture ? CameraImage : undefined}
          title={translate('Permissions.camera.denied.title')}
          subtitle={translate('Permissions.camera.undetermined')}
        />
        {hasPhoneSettings && <CoreButton.PrimarySmall text={translate('UIControls.goToSettings')} onPress={openPhoneSettings} />}
        {sideHint && <CoreText.DescriptionLight textAlign="center">{sideHint}</CoreText.DescriptionLight>}
        <PickerRow isPickerOpen={isPickerOpen} onPickPhoto={onPickPhoto} onPickFile={onPickFile} />
      </CoreView>
    );
  }
  return (
    <CoreView gap={20} alignItems="center" alignSelf="stretch">
      <CoreView
        {...frame}
        borderRadius={20}
        borderWidth={1}
        borderColor="stroke"
        overflow="hidden"
        alignItems="center"
        justifyContent="center"
      >
        {permission !== 'granted' || hasFailed ? (
          <CoreText.ContentLight textAlign="center" padding={20}>
            {translate(hasFailed ? 'Permissions.camera.denied.title' : 'Permissions.camera.undetermined')}
          </CoreText.ContentLight>
        ) : (
          isRunning && (
            <CoreView {...view} flexShrink={0}>
              <LiveCamera
                ref={camera}
                style={{ flex: 1 }}
                onReadyChange={setReady}
                onError={() => {
                  reportError(new Error('Camera mount error'), 'The camera of a document');
                  setFailed(true);
                }}
              />
            </CoreView>
          )
        )}
      </CoreView>
      <CoreText.DescriptionLight textAlign="center">{hint}</CoreText.DescriptionLight>
      <PickerRow
        isPickerOpen={isPickerOpen}
        onPickPhoto={onPickPhoto}
        onPickFile={onPickFile}
        onShoot={isRunning && isReady ? takePhoto : undefined}
      />
    </CoreView>
  );
}

type RowProps = Pick<Props, 'isPickerOpen' | 'onPickPhoto' | 'onPickFile'> & { onShoot?: () => unknown };

function PickerRow({ isPickerOpen, onPickPhoto, onPickFile, onShoot }: RowProps) {
  const translate = useTranslate();
  const { stroke } = useColors();
  const round = { alignItems: 'center', justifyContent: 'center', role: 'button' } as const;
  const small = { ...round, width: 45, height: 45, borderRadius: 23, borderWidth: 1, borderColor: stroke, disabled: isPickerOpen };
  return (
    <CoreRow justifyContent="space-between" width="100%" maxWidth={320}>
      <CoreView {...small} onPress={onPickPhoto} aria-label={translate('identity-verification.document-select.gallery')}>
        <Icon name="image-picker" size={24} color="icon" />
      </CoreView>
      <CoreView
        {...round}
        width={72}
        height={72}
        borderRadius={36}
        borderWidth={4}
        borderColor="stroke"
        backgroundColor="brandBackground"
        opacity={onShoot ? 1 : 0.4}
        disabled={!onShoot}
        onPress={onShoot}
        aria-label={translate('identity-verification.document-select.shutter')}
      />
      <CoreView {...small} onPress={onPickFile} aria-label={translate('identity-verification.document-select.file')}>
        <Icon name="doc" size={24} color="icon" />
      </CoreView>
    </CoreRow>
  );
}
