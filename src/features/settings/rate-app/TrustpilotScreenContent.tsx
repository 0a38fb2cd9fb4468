/*
 * Shows a web page with a loader over it until it has loaded, or a retry view once it has failed.
 * Retrying returns to the loading state, which mounts the page anew.
 */
import { useState } from 'react';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { settings } from '@/core/util/buildSettings';
import { useOnce } from '@/core/util/hooks';
import { AddressPage } from '@/platform/AddressPage';

/** Refuses the page's cookies, and keeps it from growing when a field gets the focus. */
const script = `(function () {
  var timer = setInterval(function () {
    var reject = document.getElementById(${JSON.stringify(settings.reviewPageRejectCookiesId)});
    if (!reject) return;
    clearInterval(timer);
    reject.click();
  }, 16.6);
  var viewport = document.createElement('meta');
  viewport.name = 'viewport';
  viewport.content = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no';
  document.head.appendChild(viewport);
})(); true;`;

export function TrustpilotScreenContent({ uri }: { uri: string }) {
  const url = useOnce(uri);
  const [page, setPage] = useState<'loading' | 'shown' | 'failed'>('loading');
  if (page === 'failed') return <Retry onRetry={() => setPage('loading')} />;
  // The page has to be mounted while the loader shows, since its own callbacks are what end the
  // loading state. The loader is therefore laid over it instead of taking its place.
  return (
    <CoreView flex={1}>
      <AddressPage url={url} script={script} onLoad={() => setPage('shown')} onError={() => setPage('failed')} style={{ flex: 1 }} />
      {page === 'loading' && <Loader {...fillParent} />}
    </CoreView>
  );
}
