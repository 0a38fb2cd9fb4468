import { CoreView, fillParent } from '@/core/ui/CoreView';
import { SightProvider } from '@/core/util/sight';
import { PlaceView } from './drawing/PlaceView';
import { unseen } from './drawing/unseen';
import { FocusExtensionProvider } from './screenFocus';
import { useTabsStore } from './tabs';

/** The content of the main tabs. Those left are kept as they were. */
export function TabsContentOutlet() {
  const currentTab = useTabsStore((store) => store.currentTab);
  const placesByTabId = useTabsStore((store) => store.placesByTabId);
  const current = currentTab && placesByTabId[currentTab.id];
  return (
    <CoreView flex={1}>
      {Object.values(placesByTabId).map((place) => (
        <CoreView key={place.key} {...fillParent} {...(place !== current && { 'aria-hidden': true, pointerEvents: 'none', style: unseen })}>
          <SightProvider isInSight={place === current}>
            <FocusExtensionProvider isFocused={place === current}>
              <PlaceView place={place} />
            </FocusExtensionProvider>
          </SightProvider>
        </CoreView>
      ))}
    </CoreView>
  );
}
