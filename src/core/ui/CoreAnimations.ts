/*
 * Gathers the animation components under one name, so that callers import a single object and
 * write `CoreAnimations.FadeInOut`.
 */
import { Collapsible, CollapsibleHorizontal } from './animations/Collapsible';
import { FadeIn } from './animations/FadeIn';
import { FadeInOut } from './animations/FadeInOut';
import { Height } from './animations/Height';
import { Shakeable } from './animations/Shakeable';

export const CoreAnimations = { Collapsible, CollapsibleHorizontal, FadeIn, FadeInOut, Height, Shakeable };
