import { type ReactNode, useState } from 'react';
import { PdfPreview } from '@/core/documents/PdfPreview';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';

type Props = { url: string; renderFooter: (isLoaded: boolean) => ReactNode };

/** A form, white as paper in both themes. Another one has to be read anew. */
export const TransferForm = (props: Props) => <Form key={props.url} {...props} />;

function Form({ url, renderFooter }: Props) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  return (
    <CoreView flex={1}>
      <CoreView flex={1} backgroundColor="altBackground" paddingHorizontal={DefaultScrollViewPadding} paddingTop={DefaultScrollViewPadding}>
        {state === 'failed' ? (
          <Retry onRetry={() => setState('loading')} />
        ) : (
          <PdfPreview source={url} fitPolicy="width" onLoad={({ ok }) => setState(ok ? 'loaded' : 'failed')} />
        )}
      </CoreView>
      {renderFooter(state === 'loaded')}
    </CoreView>
  );
}
