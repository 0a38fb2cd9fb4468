// @ts-expect-error The browser's library still has an `InteractionManager`. React Native, whose types count here, has dropped it.
import { InteractionManager } from 'react-native';
import type * as phone from './hurriedLists';

const MOST_MILLISECONDS_AT_ONCE = 16;

/** Lists add their rows when the browser is idle, which it never is while a wheel turns: whoever scrolled on stood before an end that was none. */
export const hurryLists: typeof phone.hurryLists = () => InteractionManager.setDeadline(MOST_MILLISECONDS_AT_ONCE);
