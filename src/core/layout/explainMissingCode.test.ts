import { closeAllAlerts } from '@/core/ui/components/alerts';
import { delay } from '@/core/util/time';
import { explainMissingCode } from './explainMissingCode';
import { useLayersStore } from './layers';

const getAlerts = () => Object.values(useLayersStore.getState().layersById).map(({ props }) => (props as { title: string }).title);

const toPage = (version: string) => `<body><script src="/_expo/static/js/web/index-${version}.js" defer></script></body>`;
const serve = (version: string) => {
  globalThis.fetch = async () => new Response(toPage(version));
};

test('a page whose scripts are gone offers the new version, unasked only once; else the connection is to blame', async () => {
  document.body.innerHTML = toPage('old');
  const explain = async (options?: { isAsked: boolean }) => {
    // Several parts of one screen miss their scripts together.
    await Promise.all([explainMissingCode(options), explainMissingCode({ isAsked: false })]);
    const alerts = getAlerts();
    closeAllAlerts();
    while (getAlerts().length > 0) await delay(20);
    return alerts;
  };
  serve('old');
  expect(await explain({ isAsked: false })).toEqual([]);
  expect(await explain()).toEqual(['No internet connection. Check it and try again.']);
  serve('new');
  expect(await explain({ isAsked: false })).toEqual(['Time for an update']);
  expect(await explain({ isAsked: false })).toEqual([]);
  expect(await explain()).toEqual(['Time for an update']);
});
