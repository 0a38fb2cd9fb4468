import { Camera, CameraView } from 'expo-camera';
import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export type LiveCameraHandle = { takePhoto: () => Promise<string | undefined> };

type Props = { ref: Ref<LiveCameraHandle>; onReadyChange: (isReady: boolean) => void; onError: () => void; style: StyleProp<ViewStyle> };

/** What the camera on the back sees. It runs for as long as this is drawn. */
export function LiveCamera({ ref, onReadyChange, onError, style }: Props) {
  const camera = useRef<CameraView>(null);
  useImperativeHandle(ref, () => ({ takePhoto: async () => (await camera.current?.takePictureAsync({ quality: 1 }))?.uri }));
  useEffect(() => () => onReadyChange(false), [onReadyChange]);
  return <CameraView ref={camera} facing="back" onCameraReady={() => onReadyChange(true)} onMountError={onError} style={style} />;
}

export const askForCamera = async () => (await Camera.requestCameraPermissionsAsync()).status as 'granted' | 'denied' | 'undetermined';

/** Browsers show pages without encryption none. */
export const canHaveLiveCamera = (): boolean => globalThis.isSecureContext !== false;
