import NetInfo from '@react-native-community/netinfo';

let isOnline = true;

/** As of the last change that somebody listened to; online until then. */
export const getIsOnline = (): boolean => isOnline;

export function listenToNetwork(listener: () => void): () => void {
  return NetInfo.addEventListener(({ isConnected }) => {
    isOnline = isConnected !== false;
    listener();
  });
}
