import { View } from 'react-native';
import type * as phone from './GestureRoot';

/** Browsers follow pointers without it, and so needn't load the gestures before there are any. */
export const GestureRoot: typeof phone.GestureRoot = ({ children }) => <View style={{ flex: 1 }}>{children}</View>;
