import { type ComponentType, memo } from 'react';

/** Draws the component anew only when the check says so. */
export const withShouldUpdateComponentCheck = <Props extends object>(
  Component: ComponentType<Props>,
  shouldUpdate: (previous: Readonly<Props>, next: Readonly<Props>) => boolean,
) => memo(Component, (previous, next) => !shouldUpdate(previous, next)) as unknown as ComponentType<Props>;
