import { Platform, type StyleProp, type ViewStyle } from 'react-native';
import Pdf from 'react-native-pdf';

/** What of a page fits the view at first. */
export type PdfFit = 'width' | 'height' | 'both';

export type PdfViewProps = {
  /** Of a local file: the view knows no session. */
  uri: string;
  fit: PdfFit;
  /** Between pages. */
  spacing: number;
  /** Turns page by page, without zoom. */
  isFixed: boolean;
  onLoad: () => void;
  onError: (error: unknown) => void;
  onLinkPress: (url: string) => void;
  width: number;
  height: number;
  style?: StyleProp<ViewStyle>;
};

const fitPolicies = { width: 0, height: 1, both: 2 } as const;

/** The library unescapes it once, and on an iPhone a second time. */
const escapeForLibrary = (uri: string): string => (Platform.OS === 'ios' ? uri.replaceAll('%25', '%2525') : uri);

export const PdfView = ({ uri, width, height, fit, isFixed, onLoad, onLinkPress, style, ...props }: PdfViewProps) => (
  <Pdf
    {...props}
    source={{ uri: escapeForLibrary(uri) }}
    trustAllCerts={false}
    fitPolicy={fitPolicies[fit]}
    enablePaging={isFixed}
    {...(isFixed && { minScale: 1, maxScale: 1 })}
    renderActivityIndicator={() => <></>}
    onLoadComplete={onLoad}
    onPressLink={onLinkPress}
    style={[style, { width, height }]}
  />
);
