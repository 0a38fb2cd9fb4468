/*
 * Hands the surrounding flyout's presentation type down through a context; without a provider the
 * hook returns undefined.
 */
import { createContext, useContext } from 'react';
import type { FlyoutPresentation } from './flyoutPresentation';

export const FlyoutPresentationContext = createContext<FlyoutPresentation['type'] | undefined>(undefined);

/** How the surrounding flyout is presented. */
export const useFlyoutPresentationStyle = (): FlyoutPresentation['type'] | undefined => useContext(FlyoutPresentationContext);
