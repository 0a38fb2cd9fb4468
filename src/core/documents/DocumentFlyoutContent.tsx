/*
 * Shows a document in a flyout, either as plain text or as a page loaded from an address. For a
 * page, one state leads from loading to loaded or failed and decides whether the loader, the page
 * or the retry is seen; a footer is told whether loading has succeeded. Links pass through
 * `follow`, which sends PDF files to their own preview and remembers the other addresses it
 * accepts, so that a retry resumes there.
 */
import { useRef, useState } from 'react';
import { isServiceUrl } from '@/core/api/apiConfiguration';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutScrollView } from '@/core/layout/flyouts/FlyoutScrollView';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { followWithinPage } from '@/core/util/openUrl';
import { delay } from '@/core/util/time';
import { isUrlToPdfFile } from '@/core/util/urls';
import { AddressPage } from '@/platform/AddressPage';
import type { DocumentFlyoutParams } from './documentFlyout';
import { OpenInTabButton } from './OpenInTabButton';
import { openPdfPreview } from './openPdfPreview';

type Props = FlyoutContentProps<DocumentFlyoutParams>;

export function DocumentFlyoutContent(props: Props) {
  // The separator marks off a header, which is taken to be there for a modal or whenever there is
  // a title.
  const hasHeader = useFlyoutPresentationStyle() === 'modal' || !!props.title;
  return (
    <>
      {hasHeader && <HorizontalSeparator />}
      {props.type === 'localized' ? <TextDocument text={props.text} /> : <PageDocument {...props} />}
    </>
  );
}

function TextDocument({ text }: { text: string }) {
  const insets = useContainerSafeAreaInsets();
  return (
    <FlyoutScrollView contentContainerStyle={{ paddingTop: 20, paddingHorizontal: 20, paddingBottom: getFooterBottomOffset(insets) }}>
      <CoreText.ContentLight>{text}</CoreText.ContentLight>
    </FlyoutScrollView>
  );
}

/** How long a flyout takes to go. */
const CLOSING_TIME = 350;

/** Fills the flyout, as high as it may be. */
function PageDocument({ url, title, aspectRatio, disableResizing, renderFooter, close }: Props & { type: 'webview' }) {
  const { mainBackground } = useColors();
  const container = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  // The page is mounted only after the opening interactions. The state is already `loading` by
  // then, so the loader fills the gap.
  const isAfterOpening = useIsAfterInitialInteractions();
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  // Stays undefined unless resizing is disabled; until it is set, the computed height counts.
  const [keptHeight, setKeptHeight] = useState<number>();
  /** Where the customer has gone on to; another try starts there. */
  const followedUrl = useRef(url);
  // `count` is the key of the page, so another try mounts a new one even when the address is the
  // same.
  const [attempt, setAttempt] = useState({ url, count: 0 });

  const [hasMovedOn, setHasMovedOn] = useState(false);

  // The flyout closes first, and the preview waits out `CLOSING_TIME` so as not to open while the
  // flyout is still going.
  const openPdf = async (pdfUrl: string) => {
    close();
    await delay(CLOSING_TIME);
    await openPdfPreview({ url: pdfUrl, title });
  };
  // True only for an address that the page itself goes on to. A PDF gives false because it opens
  // elsewhere, and what `followWithinPage` declines gives false without being remembered.
  const follow = (next: string) => {
    if (isUrlToPdfFile(next)) {
      void openPdf(next);
      return false;
    }
    if (!followWithinPage(next)) return false;
    followedUrl.current = next;
    return true;
  };
  // With a width of 390, a ratio of 1.5 and a bottom inset of 34 this is 260 + 34 = 294. Without a
  // ratio the page takes the container's full height.
  const height = aspectRatio ? container.width / aspectRatio + insets.bottom : container.height;
  return (
    <CoreView
      height={keptHeight ?? height}
      flexShrink={1}
      onLayout={({ nativeEvent }) => {
        // Layouts before the page has loaded are ignored. The first one after that is kept, and
        // `kept ??` stops later ones from replacing it.
        if (disableResizing && state === 'loaded') setKeptHeight((kept) => kept ?? nativeEvent.layout.height);
      }}
    >
      <CoreView flex={1}>
        {isAfterOpening && state !== 'failed' && (
          <AddressPage
            key={attempt.count}
            // The web build's frame may show a file, whose tools the page has itself.
            url={__WEB_BUNDLE__ ? `${attempt.url.split('#', 1)[0]}#toolbar=0` : attempt.url}
            hasSession={isServiceUrl(attempt.url)}
            onLoad={() => setState('loaded')}
            onError={() => setState('failed')}
            onNavigate={follow}
            onMoveOn={() => setHasMovedOn(true)}
            aria-label={title}
            style={{ flex: 1, backgroundColor: mainBackground }}
          />
        )}
        {state === 'loading' && <Loader {...fillParent} backgroundColor={mainBackground} indicatorSize="large" />}
        {state === 'failed' && (
          <Retry
            onRetry={() => {
              // Leaving `failed` is what brings the page back, since it isn't rendered in that
              // state.
              setState('loading');
              setAttempt(({ count }) => ({ url: followedUrl.current, count: count + 1 }));
            }}
          />
        )}
      </CoreView>
      {hasMovedOn && <OpenInTabButton url={url} />}
      {renderFooter && <CoreView paddingBottom={getFooterBottomOffset(insets)}>{renderFooter(state === 'loaded')}</CoreView>}
    </CoreView>
  );
}
