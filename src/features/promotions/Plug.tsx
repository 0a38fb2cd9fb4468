import { useEffect, useMemo, useState } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { PlugCarousel } from './plugs/PlugCarousel';
import { PlugContent } from './plugs/PlugContent';
import { maybeMarkPlugAsSeen } from './plugs/seenPlugs';
import type { Plug as PlugRecord, PlugLocation } from './plugSchemas';
import { sortPlugsOfLocation, useIsPlugLocationLoaded, usePlugsStore } from './plugStore';

type Margins = Pick<CoreViewProps, MarginKey>;
type Props = Margins & {
  id: PlugLocation;
  /** For a page that makes room by itself. */
  disableHeightAnimation?: boolean;
};

/** What is offered at that place of the app. */
export function Plug({ id, disableHeightAnimation, ...margins }: Props) {
  const isLoaded = useIsPlugLocationLoaded(id);
  const all = usePlugsStore(({ plugs }) => plugs);
  const plugs = useMemo(() => sortPlugsOfLocation(all, id), [all, id]);
  // The last one is still seen while the place closes.
  const [closing, setClosing] = useState(plugs);
  if (isLoaded && closing !== plugs) setClosing(plugs);

  // It opens as far as its content is high.
  const [isLaidOut, setIsLaidOut] = useState(isLoaded);
  const forget = () => {
    setClosing([]);
    setIsLaidOut(false);
  };

  if (disableHeightAnimation) return <PlugLocationContainer {...margins} id={id} plugs={plugs} />;
  return (
    <CoreAnimations.Collapsible
      collapsed={!isLoaded || !isLaidOut}
      collapseDuration={200}
      onAnimationDidFinish={() => !isLoaded && forget()}
    >
      <CoreView onLayout={({ nativeEvent }) => isLoaded && nativeEvent.layout.height > 0 && setIsLaidOut(true)}>
        <PlugLocationContainer {...margins} id={id} plugs={closing} />
      </CoreView>
    </CoreAnimations.Collapsible>
  );
}

type ContainerProps = Margins & { id: PlugLocation; plugs: readonly PlugRecord[] };

function PlugLocationContainer({ id, plugs, marginHorizontal, ...margins }: ContainerProps) {
  const configuration = usePlugsStore(({ locationConfigurations }) => locationConfigurations.find(({ name }) => name === id));
  if (plugs.length === 0) return null;
  if (configuration?.type !== 'CAROUSEL') {
    return (
      <CoreView {...margins} marginHorizontal={marginHorizontal}>
        <PlugStack plugs={plugs} />
      </CoreView>
    );
  }
  const inset = typeof marginHorizontal === 'number' ? marginHorizontal : 0;
  return (
    <CoreView {...margins} marginHorizontal={inset ? undefined : marginHorizontal}>
      <PlugCarousel plugs={plugs} automaticScrollSeconds={configuration.automaticScrollSeconds ?? 5} marginHorizontal={inset} />
    </CoreView>
  );
}

/** The others wait until the first has gone. */
function PlugStack({ plugs: [plug] }: { plugs: readonly PlugRecord[] }) {
  useEffect(() => {
    if (plug) void maybeMarkPlugAsSeen(plug.name, plug.location);
  }, [plug]);
  return plug && <PlugContent key={plug.name} plug={plug} />;
}
