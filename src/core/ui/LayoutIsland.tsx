import { Platform } from 'react-native';
import { CoreView, type CoreViewProps, fillParent } from './CoreView';

const island = Platform.select<object>({ web: { contain: 'layout size' }, default: {} });

/**
 * Fills its parent, which has a size of its own. What changes in here lays out nothing around it: a browser would go through the whole
 * page for each digit.
 */
export const LayoutIsland = (props: Omit<CoreViewProps, 'style'>) => <CoreView {...fillParent} {...props} style={island} />;
