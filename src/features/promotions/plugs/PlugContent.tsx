/*
 * Draws a promo, banner or generic plug in place, choosing the component by the plug's type. Promo
 * and banner texts go through the plug translator, while their presses go through the navigation
 * hook, whose target is also prefetched as soon as they mount. Sending one of these away calls
 * deactivatePlug with its name and location and then tells the parent, which gets the whole plug
 * back. A generic plug is given no dismissal here.
 */
import { Promo } from '@/core/ui/components/Promo';
import { createImageAssetComponent } from '@/core/ui/createImageAssetComponent';
import { deactivatePlug } from '../plugEndpoints';
import type { BannerPlug, Plug, PlugImage, PromoPlug } from '../plugSchemas';
import { usePlugTranslate } from '../plugTexts';
import { Banner } from './Banner';
import { GenericPlugContent } from './GenericPlugContent';
import { usePlugNavigation } from './usePlugNavigation';
import { usePrefetchPlugNavigation } from './usePrefetchPlugNavigation';

type Dismissal = { onDismiss?: () => void };

type Props = {
  plug: Plug;
  onDismiss?: (plug: Plug) => void;
  initialWidth?: number;
  disableCollapseAnimation?: boolean;
};

/** As it stands in a page. Stories and bare navigations never do. */
export function PlugContent({ plug, onDismiss, initialWidth, disableCollapseAnimation }: Props) {
  // Binds the plug, so that the parts below can report a dismissal without knowing what the parent
  // expects.
  const dismiss = () => onDismiss?.(plug);
  switch (plug.type) {
    case 'promo':
      return <PromoPlugContent plug={plug} disableCollapseAnimation={disableCollapseAnimation} onDismiss={dismiss} />;
    case 'banner':
      return <BannerPlugContent plug={plug} initialWidth={initialWidth} onDismiss={dismiss} />;
    case 'generic':
      return <GenericPlugContent plug={plug} />;
    default:
      return null;
  }
}

/** A component goes by its record. */
const assets = new WeakMap<PlugImage, Parameters<typeof createImageAssetComponent>[0]>();

/**
 * The same image record leads to the same asset object on every render, so whatever goes by the
 * asset's identity holds; a fresh literal would look like another picture each time. The weak map
 * lets an asset go together with its record.
 */
function getImageComponent(image: PlugImage) {
  const { width, height, source } = image;
  const asset = assets.get(image) ?? { width, height, images: source };
  assets.set(image, asset);
  return createImageAssetComponent(asset, 'on-demand');
}

function BannerPlugContent({ plug, initialWidth, onDismiss }: Dismissal & { plug: BannerPlug; initialWidth?: number }) {
  const { name, location, params } = plug;
  const translate = usePlugTranslate();
  const { execute, isLoading } = usePlugNavigation(params.navigation);
  usePrefetchPlugNavigation(params.navigation);
  // The parent hears at once, as the outcome of deactivatePlug isn't waited for. The banner gets
  // this only when the plug is dismissible.
  const dismiss = () => {
    deactivatePlug(name, location);
    onDismiss?.();
  };
  return (
    <Banner
      title={translate(params.title)}
      description={translate(params.description)}
      ImageComponent={getImageComponent(params.image)}
      imageToContainerWidthRatio={params.imageToContainerWidthRatio}
      initialWidth={initialWidth}
      onPress={{ toggle: execute, isLoading }}
      onDismiss={params.dismissible ? dismiss : undefined}
      testID={`plug-${name}`}
    />
  );
}

/**
 * Unlike the banner, it passes a dismissal handler without asking whether the plug is dismissible.
 * The id joins location and name, so one name at two places makes two ids.
 */
function PromoPlugContent({
  plug,
  disableCollapseAnimation,
  onDismiss,
}: Dismissal & { plug: PromoPlug; disableCollapseAnimation?: boolean }) {
  const { name, location, params } = plug;
  const translate = usePlugTranslate();
  const { execute, isLoading } = usePlugNavigation(params.navigation);
  usePrefetchPlugNavigation(params.navigation);
  return (
    <Promo
      id={`${location}-${name}`}
      text={translate(params.text)}
      description={params.description && translate(params.description)}
      // Without a target it would be a button that does nothing.
      buttonText={params.navigation && params.buttonText && translate(params.buttonText)}
      loading={isLoading}
      onPress={params.navigation && execute}
      // The service knows what was sent away.
      disableLocalStorage
      disableAnimation={disableCollapseAnimation}
      onDidDismiss={() => {
        deactivatePlug(name, location);
        onDismiss?.();
      }}
    />
  );
}
