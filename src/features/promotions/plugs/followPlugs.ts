/*
 * Takes plug events from the socket into the store and lets a plug be shown only when its pictures
 * are loaded and its texts exist. That check runs again after each event that brings plugs, each
 * finished picture load and each change of the texts, and every run also tries to present the next
 * plug.
 */
import { Platform } from 'react-native';
import { refreshTexts } from '@/core/l10n/localisation';
import { localisationStore } from '@/core/l10n/localisationStore';
import type { EventRecord } from '@/core/socket/createEventClient';
import { Prefetch } from '@/core/ui/prefetch';
import { ComparisonResult } from '@/core/util/result';
import { semver } from '@/core/util/semver';
import { Versioning } from '@/core/util/versioning';
import type { Plug } from '../plugSchemas';
import { isSamePlug, setKnownPlugs, showPlugs, usePlugsStore } from '../plugStore';
import type { plugsWsClient } from '../plugsWsClient';
import { getPicturesOfPlug, hasAllTexts } from './plugContents';
import { presentNextPlug } from './presentPlugs';

type PlugEvent = EventRecord<(typeof plugsWsClient)['events']['incoming']>;

/**
 * A missing list of platforms or minimum version excludes nobody. With a minimum of 7.10.0, an app
 * at 7.9.0 is left out and one at 7.10.0 is let in; a minimum that isn't a valid version leaves
 * the plug out.
 */
const isForThisApp = ({ platforms, minFrontendVersion: version }: Plug): boolean =>
  (!platforms || platforms.some((platform) => platform === Platform.OS)) &&
  (!version || (semver.is(version) && semver.compare(Versioning.appVersion, version) !== ComparisonResult.LessThan));

/**
 * Goes by object, not by name: a plug that arrives again as a new object has to load its pictures
 * again.
 */
const illustrated = new WeakSet<Plug>();

function showWhatIsComplete(): void {
  showPlugs((plug) => illustrated.has(plug) && hasAllTexts(plug));
  void presentNextPlug();
}

async function fetchPictures(plug: Plug): Promise<void> {
  // A failed load leaves the plug unmarked, so the next sync or creation tries it again.
  if (!(await Prefetch.loadNow(getPicturesOfPlug(plug)))) return;
  illustrated.add(plug);
  showWhatIsComplete();
}

let isFollowingTexts = false;

function take(plugs: readonly Plug[], locationConfigurations?: Parameters<typeof setKnownPlugs>[1]): void {
  setKnownPlugs(plugs.filter(isForThisApp), locationConfigurations);
  // Read back from the store, because the marks must be on the very objects that it holds.
  const { knownPlugs } = usePlugsStore.getState();
  const waiting = knownPlugs.filter((plug) => !illustrated.has(plug));
  // Plugs without pictures are marked before the first check, so they needn't wait for anybody
  // else's.
  for (const plug of waiting) if (getPicturesOfPlug(plug).length === 0) illustrated.add(plug);
  showWhatIsComplete();
  for (const plug of waiting) if (!illustrated.has(plug)) void fetchPictures(plug);

  // The flag outlives the events; without it each one would add another listener.
  if (!isFollowingTexts) localisationStore.subscribe(showWhatIsComplete);
  isFollowingTexts = true;
  // One that was published today speaks in texts that came later than the app's.
  if (!knownPlugs.every(hasAllTexts)) void refreshTexts();
}

export function receivePlugEvent({ event, payload }: PlugEvent): void {
  const { knownPlugs, deletePlugByNameAndLocation } = usePlugsStore.getState();
  switch (event) {
    case 'plug-sync-v3':
      return take(payload.plugs, payload.locationConfigurations);
    case 'plug-created-v2':
      // The new version takes the old one's place at the end of the list. If it isn't for this
      // app, take filters it out and the old one is gone too.
      return take([...knownPlugs.filter((plug) => !isSamePlug(plug, payload)), payload]);
    case 'plug-deleted':
      return deletePlugByNameAndLocation(payload.name, payload.location);
  }
}
