import { type ReactNode, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { Loader, type LoaderProps } from '@/core/ui/Loader';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { type Result, err, ok } from '@/core/util/result';
import { type PdfFit, PdfView } from '@/platform/PdfView';
import { useDocumentFile } from './documentFiles';

export const DefaultSpacingBetweenPages = 10;
export const DefaultFitPolicy: PdfFit = 'both';

type Props = Pick<CoreViewProps, 'pointerEvents'> & {
  /** An address or a local file. */
  source: string;
  fitPolicy?: PdfFit;
  spaceBetweenPages?: number;
  /** Turns page by page, without zoom. */
  disableScaling?: boolean;
  onLoad?: (result: Result<undefined, Error>) => void;
  /** Opens it in the browser by default. */
  onLinkPress?: (url: string) => void;
  renderLoadingComponent?: () => ReactNode;
  loadingIndicatorSize?: LoaderProps['indicatorSize'];
  style?: StyleProp<ViewStyle>;
};

/** A PDF file in whatever room there is. */
export function PdfPreview({
  source,
  fitPolicy = DefaultFitPolicy,
  spaceBetweenPages = DefaultSpacingBetweenPages,
  disableScaling = false,
  onLoad,
  onLinkPress = openUrlInBrowser,
  loadingIndicatorSize = 'large',
  renderLoadingComponent = () => <Loader indicatorSize={loadingIndicatorSize} />,
  style,
  pointerEvents,
}: Props) {
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [shown, setShown] = useState<string>();
  const [failed, setFailed] = useState<string>();
  const fail = (error: unknown) => {
    setFailed(source);
    onLoad?.(err(error instanceof Error ? error : new Error(String(error))));
  };
  const uri = useDocumentFile(source, fail);
  return (
    <CoreView
      flex={1}
      pointerEvents={pointerEvents}
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
    >
      {uri !== undefined && (
        <PdfView
          key={uri}
          uri={uri}
          fit={fitPolicy}
          spacing={spaceBetweenPages}
          isFixed={disableScaling}
          onLoad={() => {
            setShown(uri);
            onLoad?.(ok());
          }}
          onError={fail}
          onLinkPress={onLinkPress}
          style={style}
          {...size}
        />
      )}
      {failed !== source && (uri === undefined || shown !== uri) && <CoreView {...fillParent}>{renderLoadingComponent()}</CoreView>}
    </CoreView>
  );
}
