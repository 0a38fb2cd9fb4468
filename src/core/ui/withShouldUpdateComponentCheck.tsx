import { type ComponentType, memo } from 'react';

/** Draws a component anew only when the check says that its next properties ask for it. */
export const withShouldUpdateComponentCheck = <Props extends object>(
  Component: ComponentType<Props>,
  shouldUpdate: (next: Readonly<Props>, previous: Readonly<Props>) => boolean,
) => memo(Component, (previous, next) => !shouldUpdate(next, previous));
