import { type Size, type SizeCondition, TabletLayoutDimensionsConstraint, resolveCondition } from '../windowThresholds';

export type FlyoutPresentation =
  /** A sheet at the bottom edge, or hanging from the top one; as high as its content, or as high as it may be. */
  | { type: 'flyout'; position?: 'bottom' | 'top'; staticHeight?: boolean }
  /** A dialog in the middle. */
  | { type: 'modal'; staticHeight?: boolean }
  /** Next to what opened it. */
  | { type: 'anchored'; maxWidth?: number; maxHeight?: number; height?: number | '100%'; fallback?: FlyoutPresentationOptions };

export type FlyoutPresentationOptions = FlyoutPresentation | SizeCondition<FlyoutPresentation>;

export const DefaultFlyoutPresentationOptions = {
  type: 'condition',
  if: TabletLayoutDimensionsConstraint,
  then: { type: 'modal' },
  else: { type: 'flyout' },
} satisfies FlyoutPresentationOptions;

type FlyoutsConfig = { defaultPresentationOptions?: FlyoutPresentationOptions };

let config: FlyoutsConfig = { defaultPresentationOptions: DefaultFlyoutPresentationOptions };

/** Holds for every flyout that doesn't say how it is presented. @public */
export const flyoutsGlobalConfigStore = {
  get: (): FlyoutsConfig => config,
  set: (next: FlyoutsConfig): void => void (config = next),
};

export function resolveFlyoutPresentation(
  layout: FlyoutPresentationOptions | undefined,
  container: Size,
  hasAnchor: boolean,
): FlyoutPresentation {
  const resolve = (options = config.defaultPresentationOptions) => {
    if (!options) throw new Error('[Flyout] Could not resolve presentation options');
    return resolveCondition<FlyoutPresentation>(options, container);
  };
  const presentation = resolve(layout);
  return presentation.type === 'anchored' && !hasAnchor ? resolve(presentation.fallback) : presentation;
}
