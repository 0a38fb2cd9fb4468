import NetInfo from '@react-native-community/netinfo';

let isOnline = true;
let connectionType = 'unknown';

/** As of the last change that somebody listened to; online until then. */
export const getIsOnline = (): boolean => isOnline;
/** "wifi", "cellular" and the like. */
export const getConnectionType = (): string => connectionType;

export function listenToNetwork(listener: () => void): () => void {
  return NetInfo.addEventListener(({ isConnected, type }) => {
    isOnline = isConnected !== false;
    connectionType = type;
    listener();
  });
}
