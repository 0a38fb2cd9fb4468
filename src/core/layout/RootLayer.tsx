import { useState } from 'react';
import { FadeInOut } from '@/core/ui/animations/FadeInOut';
import { useTheme } from '@/core/ui/theme';
import { ModalLayer } from './drawing/ModalLayer';
import { addRootLayer } from './layers';
import { setModalContent } from './modals';
import { registry } from './registry';
import { useIsFocused } from './screenFocus';
import { StatusNavBar } from './StatusNavBar';
import { useTabsStore } from './tabs';

/** The intro, or the main tabs under the app's own header and bar. The tabs are there at once: the intro fades away above them. */
export function RootLayer() {
  const { introShown, tabsShown } = useTabsStore();
  const [hasIntro, setHasIntro] = useState(introShown);
  if (introShown && !hasIntro) setHasIntro(true);
  const Intro = registry.getIntro();
  if (introShown && !Intro) throw new Error('[layout-manager] Intro not registered! Did you call registerIntro from an imported file?');
  const Frame = registry.getTabsFrame();
  return (
    <>
      <RootBars />
      {tabsShown && !introShown && <Frame />}
      {hasIntro && Intro && (
        <FadeInOut
          condition={introShown}
          fadeOutDuration={300}
          onFadeDidComplete={setHasIntro}
          pointerEvents={introShown ? 'auto' : 'none'}
          {...{ position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 }}
        >
          <Intro />
        </FadeInOut>
      )}
    </>
  );
}

/** How the system's bars look while nothing above asks for more. */
function RootBars() {
  const { contentType, colors } = useTheme();
  return (
    <>
      <StatusNavBar
        isFocused
        debugID="root-layer-base"
        statusBarStyle={`${contentType}-content`}
        androidNavBarButtonsStyle={contentType}
        androidNavBarUnderlayColor="transparent"
      />
      <StatusNavBar isFocused={useIsFocused()} debugID="root-layer-underlay" androidNavBarUnderlayColor={colors.overlayBackground} />
    </>
  );
}

/** Called once at start-up, before anything opens. */
export function startLayout(): void {
  setModalContent(ModalLayer);
  addRootLayer(RootLayer);
}
