import { View } from 'react-native';
import type { AddressPageProps } from './AddressPage';
import { useIsSafePage } from './addressPageUrls';

/** A page at an address, in a frame, which it can't leave. */
export const AddressPage = ({ url, onLoad, onError, style, ...props }: AddressPageProps) => (
  <View style={style}>
    {useIsSafePage(url, onError) && (
      <iframe
        title={props['aria-label']}
        src={url}
        sandbox="allow-scripts allow-forms allow-same-origin allow-popups allow-popups-to-escape-sandbox"
        referrerPolicy="no-referrer"
        onLoad={onLoad}
        style={{ width: '100%', height: '100%', border: 0 }}
      />
    )}
  </View>
);
